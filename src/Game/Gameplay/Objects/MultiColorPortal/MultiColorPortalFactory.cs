/*
 * Makes a two-coloured hole from its level settings, which are red and blue unless the level says
 * otherwise.
 */
namespace Scurry.Game.Gameplay;

public sealed class MultiColorPortalData : PortalData
{
    public ColorType FirstColor { get; set; } = ColorType.Red;

    public ColorType SecondColor { get; set; } = ColorType.Blue;
}

public sealed class MultiColorPortalFactory : ItemFactory<MultiColorPortalData>
{
    protected override GridItem Make(MultiColorPortalData data) => new MultiColorPortal(data.FirstColor, data.SecondColor);
}

/*
 * Makes a layered hole from its level settings, passing on the inner colour, the outer colour and
 * the number of people who come first.
 */
namespace Scurry.Game.Gameplay;

public sealed class LayeredPortalData : PortalData
{
    public ColorType InnerColor { get; set; } = ColorType.Red;

    public ColorType OuterColor { get; set; } = ColorType.Blue;

    /// So many people of the inner colour come first.
    public int InnerCount { get; set; } = 48;
}

public sealed class LayeredPortalFactory : ItemFactory<LayeredPortalData>
{
    protected override GridItem Make(LayeredPortalData data) => new LayeredPortal(data.InnerColor, data.OuterColor, data.InnerCount);
}

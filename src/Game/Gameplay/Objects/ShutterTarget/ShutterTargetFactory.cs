/*
 * Turns level data for a shutter box, red and open unless set otherwise, into a ShutterTarget.
 */
namespace Scurry.Game.Gameplay;

public sealed class ShutterTargetData : TargetData
{
    public ColorType Color { get; set; } = ColorType.Red;

    public bool StartOpen { get; set; } = true;
}

public sealed class ShutterTargetFactory : TargetFactory<ShutterTargetData>
{
    protected override Target Make(ShutterTargetData data) => new ShutterTarget(data.Color, data.StartOpen);
}

/*
 * Shows shutter boxes in the gallery: one alone, two together that start in opposite states, and
 * one together with an ordinary box. The first has no Color and is therefore red.
 */
using Scurry.Game.Gallery;

namespace Scurry.Game.Gameplay;

internal sealed class ShutterTargetPage : TargetPage
{
    public override string Title => "Shutter boxes";

    protected override List<List<TargetData?>?> Targets =>
    [
        [new ShutterTargetData { Capacity = 12, StartOpen = false }],
        [new ShutterTargetData { Capacity = 4, Color = ColorType.Green, StartOpen = false }, new ShutterTargetData { Capacity = 4, Color = ColorType.Green }],
        [new SimpleTargetData { Capacity = 4, Color = ColorType.Orange }, new ShutterTargetData { Capacity = 4, Color = ColorType.Orange, StartOpen = false }],
    ];
}

/*
 * Shows a row of prize steps and, below it at half size, the display of won prizes. Both are
 * filled from the same static _prizes, so the items are shared and should be treated as read only.
 */
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Events;
using Scurry.Game.Screens;

namespace Scurry.Game.Gallery;

/// What live events are made of: the way to the prizes, and the prizes when they have come.
internal sealed class EventPartsPage : GalleryPage
{
    private static readonly ItemData[] _prizes =
    [
        new() { ItemType = ItemType.Coin, Quantity = 100 },
        new() { ItemType = ItemType.HeartMinutes, Quantity = 30 },
        new() { ItemType = ItemType.UfoBooster, Quantity = 2 },
        new() { ItemType = ItemType.RainbowBooster, Quantity = 2 },
    ];

    public override string Title => "Live event parts";

    protected override void Build()
    {
        var steps = new PrizeSteps { Anchor = Anchor.Top, Offset = new(0, 250) };
        // Four steps with two marked as reached, so both states can be seen. The last holds two
        // prizes, to show how a step copes with more than one.
        steps.Show([("50", [_prizes[0]]), ("120", [_prizes[1]]), ("200", [_prizes[2]]), ("350", [_prizes[3], _prizes[0]])], reached: 2);
        Add(steps);
        var show = new PrizeShow { LocalScale = new(0.5f), Offset = new(0, 520) };
        show.Show("Your rewards", _prizes);
        Add(show);
    }
}

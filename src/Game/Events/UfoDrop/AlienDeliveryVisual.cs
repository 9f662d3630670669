/*
 * Brings the rainbows into a level once its splash is over, either to holes or to the first slot,
 * as UfoDrop.FillsSlot says. OnCreated waits for the splash and asks AlienDeliveryService whether
 * and how many; ForceDelivery skips that question. Both lead to Deliver, which waits until nothing
 * else is presented, starts the flights and blocks the screen meanwhile. BringRainbow runs side by
 * side for several holes, while FillSlot sends one UFO that makes its drops in turn.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// Flies the UFOs in when the level has been announced. Nobody can be called before they have gone.
public sealed class AlienDeliveryVisual : Component
{
    private const float HoverSeconds = 0.4f;
    private const float LongestDelivery = 5;
    private const float DropSeconds = 0.3f;
    private const float LastLookSeconds = 0.2f;

    private static GameplayController Game => GameLoop.Current.Scenes.First<GameplayController>()!;

    private static UIManager Screens => ServiceLocator.UIManager;

    /// For developers, whatever the player's streak.
    public void ForceDelivery(int rainbowCount) => Deliver(rainbowCount).Forget();

    protected override void OnCreated()
    {
        IDisposable? announcement = null;
        announcement = GameplayEvents.OnNormalSplashCompleted.Listen(() =>
        {
            // Ends its own subscription on the first call, so that a later splash brings no second
            // delivery.
            announcement!.Dispose();
            if (AlienDeliveryService.ShouldTrigger())
                Deliver(AlienDeliveryService.GetRainbowCount()).Forget();
        }, this);
    }

    private static bool IsSomethingPresented =>
        Screens.IsActive(UITypes.FeatureUnlock) || Screens.IsBusy(BaseUITypes.Popup) || ServiceLocator.TutorialSystemManager.IsRunningTutorial;

    private async Task Deliver(int count)
    {
        if (IsSomethingPresented)
            await Wait.Until(static () => !IsSomethingPresented, Lifetime);

        var flights = UfoDrop.FillsSlot
            ? FillSlot(count, UfoDrop.Config!.rainbowCapacityPerDrop)
            : Task.WhenAll(AlienDeliveryService.SelectBestPortals(Game, count).Select((hole, i) => BringRainbow(hole, enterFromLeft: i % 2 == 0)));
        // Done already if there was nothing to fly for, such as no suitable hole or no first slot.
        // The blocker then never appears.
        if (flights.IsCompleted)
            return;

        Screens.Show(UITypes.UiBlocker);
        try
        {
            // The player waits five seconds at most. Slower flights go on with the screen free,
            // and the await at the end still sees them through and passes on their errors.
            await Task.WhenAny(flights, Wait.Seconds(LongestDelivery, Lifetime));
        }
        finally
        {
            Screens.Hide(UITypes.UiBlocker);
        }

        await flights;
    }

    private async Task BringRainbow(Portal hole, bool enterFromLeft)
    {
        var ufo = Attach(new Ufo { RayLength = Ufo.HoverHeight });
        await ufo.FlySpiral(hole.Look.Position, enterFromLeft);
        ufo.IsRayActive = true;
        hole.SetRainbowMode(true, fromBooster: false);
        hole.Look.Dip();
        Burst.At(Object, hole.Look.Position, Palette.Confetti);
        Feedback.Moment("magnet");
        Feedback.Medium();
        await Wait.Seconds(HoverSeconds, ufo.Lifetime);
        await ufo.FlyAway();
    }

    private async Task FillSlot(int drops, int capacityPerDrop)
    {
        if (drops * capacityPerDrop <= 0 || Game.SlotSystem.GetFirstSlot() is not { } slot)
            return;

        // The more it brings, the larger it is.
        int tier = Math.Min(drops, 3);
        // One, two and three drops give scales of 0.65, 0.8 and 0.95; more drops stay at 0.95.
        var ufo = Attach(new Ufo { RayLength = Ufo.HoverHeight, LocalScale = new Vector3(0.5f + 0.15f * tier) });
        await ufo.FlySpiral(slot.Position, enterFromLeft: true);
        ufo.IsRayActive = true;
        slot.CapacityDropEffect = slot.Attach(new Burst { Colours = Palette.Confetti, Count = 14 * tier, Spread = 2 + tier });
        slot.SetRainbowMode(0);
        slot.PlayCapacityDrop();
        Feedback.Moment("magnet");
        for (int drop = 1; drop <= drops; drop++)
        {
            var full = new TaskCompletionSource();
            Feedback.Moment("star-1", pitch: SoundManager.Note(drop));
            // The target is the total so far, not the share of one drop: with 16 per drop it goes
            // 16, 32, 48. Each drop waits for the one before to be full.
            slot.TweenRainbowCapacity(drop * capacityPerDrop, DropSeconds, full.SetResult, isFinalDrop: drop == drops);
            await full.Task;
        }

        await Wait.Seconds(LastLookSeconds, ufo.Lifetime);
        await ufo.FlyAway();
    }
}

/*
 * Asks whether to start the level over and shows the price in hearts. Retry moves on to
 * RetryUfoPopup, which asks again, while a streak is running; otherwise it hands the move count to
 * GivingUp.TryAgain, which takes the heart.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events;

namespace Scurry.Game.Screens;

/// Asks before a level that is still being played begins anew.
public sealed class RetryPopup : PopupBase
{
    protected override UiElement Build() => new PopupFrame("Start over?", Close)
    {
        new LevelPause(),
        new HeartPrice { Anchor = Anchor.Top, Offset = new(0, 170) },
        new Label("You play this level again\nfrom the beginning.") { Width = 640, Offset = new(0, 120) },
        new Button("Start over", Retry) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -64) },
    };

    private static void Retry()
    {
        if (LiveEvents.HasStreak)
            ServiceLocator.UIManager.Switch(UITypes.RetryUfoPopup);
        else
            GivingUp.TryAgain(ServiceLocator.TimerManager.MoveCount);
    }
}

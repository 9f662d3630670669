/*
 * Stands between the pause popup and leaving the level: closing it returns to the pause popup, and
 * "Home" goes on to leave.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Events;

namespace Scurry.Game.Screens;

/// Asks before a level that is still being played is left.
public sealed class ReturnHomePopup : PopupBase
{
    protected override UiElement Build() => new PopupFrame("Go home?", Back)
    {
        new LevelPause(),
        new HeartPrice { Anchor = Anchor.Top, Offset = new(0, 170) },
        new Label("This level isn't won yet.\nLeave it all the same?") { Width = 640, Offset = new(0, 120) },
        new Button("Home", Leave) { Size = new(520, 150), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -64) },
    };

    private static void Back() => ServiceLocator.UIManager.Switch(UITypes.SettingsPopup);

    private static void Leave()
    {
        // With a streak at stake nothing is given up yet: HomeUfoPopup asks again, and its own
        // button calls GoHome, there without an advert.
        if (LiveEvents.HasStreak)
            ServiceLocator.UIManager.Switch(UITypes.HomeUfoPopup);
        else
            GivingUp.GoHome(ServiceLocator.TimerManager.MoveCount);
    }
}

/*
 * Puts a gift on a canvas of its own, outside the screen manager, with a pause element behind the
 * card. The button removes the canvas, hands out the gift and then has the rest of the game catch
 * up with what changed.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// A gift from the publisher. It lies over whatever the player sees until it is taken.
public static class GiftPopup
{
    private const int AboveAllScreens = 1500;

    public static void Show(CollectibleInfo gift, Action take)
    {
        var canvas = new Canvas(AboveAllScreens);
        canvas.Add(new Shade());
        canvas.Add(new LevelPause());
        // A missing message becomes empty text, and a missing or empty button name becomes
        // "Claim".
        canvas.Add(new PopupFrame("A gift!")
        {
            Size = new(820, 640),
            Children =
            {
                new Label(gift.Message ?? "") { Style = TextStyle.Title, Anchor = Anchor.Stretch, Insets = new Insets(70, 120, 70, 230), SmallestSize = 30 },
                new Button(string.IsNullOrEmpty(gift.ButtonName) ? "Claim" : gift.ButtonName, Take) { Anchor = Anchor.Bottom, Offset = new(0, -60) },
            },
        });
        canvas.Object.Parent = GameLoop.Current.Scenes.Kept;

        void Take()
        {
            canvas.Object.Destroy();
            // Remembered before take runs, because the gift may change the level; only then is the
            // main menu renewed.
            int level = ServiceLocator.DataManager.level;
            take();
            if (ServiceLocator.DataManager.level != level)
                MainMenuPanel.Renew();

            ServiceLocator.HealthSystem.ProcessPendingCompensation();
            // Raised whatever the gift held, so listeners hear of it without this code knowing the
            // contents.
            ServiceLocator.DataManager.OnCurrencyChanged.Raise();
            ServiceLocator.DataManager.OnBoosterChanged.Raise();
        }
    }
}

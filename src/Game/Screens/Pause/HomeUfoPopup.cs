using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Asks once more when wins in a row would be lost by leaving.
public sealed class HomeUfoPopup : PopupBase
{
    protected override UiElement Build() =>
        new AreYouSureView(new Button("Home", Leave) { Size = new(520, 150), Style = ButtonStyle.Blue }, Back) { new LevelPause() };

    private static void Leave() => GivingUp.GoHome(ServiceLocator.TimerManager.MoveCount, showsAdvert: false);

    private static void Back() => ServiceLocator.UIManager.Switch(UITypes.ReturnHomePopup);
}

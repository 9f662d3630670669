using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Asks once more when wins in a row would be lost with the level.
public sealed class RetryUfoPopup : PopupBase
{
    protected override UiElement Build() => new AreYouSureView(new Button("Start over", Retry) { Size = new(520, 150) }, Back) { new LevelPause() };

    private static void Retry() => GivingUp.TryAgain(ServiceLocator.TimerManager.MoveCount, showsAdvert: false);

    private static void Back() => ServiceLocator.UIManager.Switch(UITypes.RetryPopup);
}

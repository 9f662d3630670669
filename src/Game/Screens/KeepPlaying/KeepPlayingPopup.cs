using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The level is lost, unless the player pays to go on. Trying again costs a heart.
public sealed class KeepPlayingPopup : PopupBase
{
    private readonly Label _reason = new() { Width = 640, Anchor = Anchor.Top, Offset = new(0, 200) };
    private readonly Button _goOn;
    private KeepPlayingPopupData? _data;

    public KeepPlayingPopup() => _goOn = new Button("", GoOn) { Anchor = Anchor.Bottom, Offset = new(0, -260) };

    private int Price => ServiceLocator.DataManager.JsonController.GetFailCurrency(_data?.FailCount ?? 1);

    public override void Show(IBaseUIData? data)
    {
        _data = data as KeepPlayingPopupData;
        _reason.Text = Explain(_data?.Reason.ResultType);
        _goOn.Text = $"Go on for {Price}";
        _goOn.Interactable = ServiceLocator.DataManager.Money >= Price;
        base.Show(data);
    }

    protected override UiElement Build() => new UiElement
    {
        new Shade(),
        new PopupFrame("Oh no!")
        {
            _reason,
            _goOn,
            new Button("Try again", TryAgain) { Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };

    private static string Explain(AdjudicationResultType? reason) => reason switch
    {
        AdjudicationResultType.OutOfSpaceFail => "There is no place left to wait.",
        AdjudicationResultType.NoPossibleMoveFail => "Nobody can reach a hole any more.",
        AdjudicationResultType.DynamiteExpiredFail => "The dynamite went off.",
        AdjudicationResultType.BombExpiredFail => "The bomb went off.",
        AdjudicationResultType.TimerExpiredFail => "The time is up.",
        _ => "",
    };

    private void GoOn()
    {
        var data = ServiceLocator.DataManager;
        int price = Price;
        if (data.Money < price || !Close())
            return;

        data.SetMoney(-price);
        Rarodo.Transaction("coin", data.level, -price, data.Money, "fail_keep_playing");
        GameLoop.Current.Scenes.First<GameplayController>()?.KeepPlaying();
    }

    private void TryAgain()
    {
        if (!Close())
            return;

        GameEvents.OnKeepPlayingRejected?.Invoke();
        ServiceLocator.HealthSystem.LoseHealth(resetCooldown: true);
        TavrinEventManager.FailLevelAddWinStreak();
        ServiceLocator.GameLauncher.RestartLevel().Forget();
    }

    /// False when it was closed already: a double click pays once.
    private bool Close()
    {
        if (!ServiceLocator.UIManager.IsActive(UITypes.KeepPlayingPopup))
            return false;

        ServiceLocator.UIManager.Hide(UITypes.KeepPlayingPopup);
        return true;
    }
}

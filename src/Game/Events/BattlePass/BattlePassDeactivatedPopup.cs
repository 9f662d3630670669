using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.BattlePass;

/// A season is over. What the player has reached but not taken comes now, then the bank, and then the next season.
public sealed class BattlePassDeactivatedPopup() : PassScene("Season over")
{
    private readonly Label _text = new() { Style = TextStyle.Title with { Size = 58 }, Anchor = Anchor.Top, Offset = new(0, 84) };
    private Button _button = null!;

    protected override bool HasFriends => false;

    private static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    private static bool HasRewards => Pass.GetPendingRewards().Count > 0 || Pass.GetPendingBankCoin() > 0;

    /// From here on each screen leads to the next one, as long as something is left.
    public static void GoOn()
    {
        var screens = ServiceLocator.UIManager;
        if (Pass.GetPendingRewards().Count > 0)
        {
            screens.Show(UITypes.BattlePassPrizes);
        }
        else if (Pass.GetPendingBankCoin() > 0)
        {
            screens.Show(UITypes.BattlePassBank);
        }
        else
        {
            Pass.ClearExpired();
            if (Pass.GetPlayerData() is { IsStarted: false })
                screens.Show(UITypes.BattlePassStarterPopup);
        }
    }

    protected override Panel BuildCard() => Card(440, _text, _button = new Button("", OnClicked) { Size = new(560, 170), Anchor = Anchor.Bottom, Offset = new(0, -70), Key = "Escape" });

    protected override void OnShown()
    {
        base.OnShown();
        _text.Text = HasRewards ? "Get your unclaimed rewards!" : "New Battle Pass will start soon!";
        _button.Text = HasRewards ? "CLAIM" : "CONTINUE";
    }

    private void OnClicked()
    {
        Feedback.Light();
        Close();
        GoOn();
    }
}

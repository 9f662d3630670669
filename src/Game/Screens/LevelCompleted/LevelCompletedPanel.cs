using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The level is won: here are its coins, and the way to the next one.
public sealed class LevelCompletedPanel : PanelBase
{
    private readonly Label _coins = new() { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new(0, 480) };
    private int _currency;
    private bool _claimed;

    public override void Show(IBaseUIData? data)
    {
        _currency = (data as LevelCompletedData)?.Currency ?? 0;
        _coins.Text = $"+{_currency}";
        _claimed = false;
        base.Show(data);
    }

    protected override UiElement Build() => new UiElement
    {
        new PopupFrame("Level complete!")
        {
            new Picture("coin") { Size = new(300, 300), Anchor = Anchor.Top, Offset = new(0, 150) },
            _coins,
            new Button("Continue", Claim) { Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };

    private void Claim()
    {
        if (_claimed)
            return;

        _claimed = true;
        var data = ServiceLocator.DataManager;
        data.SetMoney(_currency);
        Rarodo.Transaction("coin", data.level - 1, _currency, data.Money, "level_end_ui");
        Leave(data.level).Forget();
    }

    /// New players go straight on.
    private static Task Leave(int level) =>
        ServiceLocator.HealthSystem.CanPlayLevel() && level < RemoteConfig.GetInt("main_menu_open_level", 15)
            ? ServiceLocator.GameLauncher.LaunchGame()
            : Home.Open();
}

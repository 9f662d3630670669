/*
 * Pays out the coins that wait in the season's bank when the player taps the piggy. The
 * constructor makes the parts that change later and Build lays them out. OnShown first lets the
 * base class open the stage, which calls Furnish for the piggy, and then sets amount, button and
 * invitation. Open claims the coins and hands their flight to Leave, which closes the screen and
 * leads on.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// The coins saved after the last tier. The piggy gives them when it is tapped.
public sealed class HoleBank : SeasonEndScreen
{
    private const float PiggySize = 1.5f;
    private const float LastLook = 0.6f;

    private readonly Label _amount = new() { Style = TextStyle.Prize with { Size = 120 } };
    private readonly Toy _hand = new("hand-point-up", 190) { Anchor = Anchor.Top, Offset = new(250, 860), LocalRotation = Turn.Degrees(0, 0, -18) };
    private readonly UiElement _invitation;
    private readonly Button _open;
    private Piggy _piggy = null!;

    public HoleBank()
    {
        _open = new Button(Open) { Name = "Piggy", Style = ButtonStyle.Bare, Size = new(760, 860), Anchor = Anchor.Top, Offset = new(0, 400), Key = "Escape" };
        _invitation = new UiElement
        {
            new Toy("coin", 130) { Anchor = Anchor.Top, Offset = new(-250, 470), LocalRotation = Turn.Degrees(0, 0, -20) },
            new Toy("coin", 104) { Anchor = Anchor.Top, Offset = new(240, 430), LocalRotation = Turn.Degrees(0, 0, 16) },
            new Toy("coin", 150) { Anchor = Anchor.Top, Offset = new(20, 400) },
            _hand,
            new Label("Tap the piggy!") { Style = TextStyle.Title with { Size = 70 }, Anchor = Anchor.Bottom, Offset = new(0, -330) },
        };
    }

    protected override UiElement Build() => new UiElement
    {
        new UiElement { TakesTaps = true },
        new Ribbon("Coin bank") { Anchor = Anchor.Top, Offset = new(0, 200), Size = new(900, 170) },
        new Panel(PanelStyle.Frame) { Size = new(560, 190), Anchor = Anchor.Top, Offset = new(0, 1180), Children = { new Row { Gap = 20, Children = { new Toy("coin", 130), _amount } } } },
        _invitation,
        _open,
        Counter,
    };

    /// <summary>
    /// The base OnShown calls this, so a piggy is made at each showing and _piggy is set before
    /// Open punches it.
    /// </summary>
    protected override void Furnish(Stage stage)
    {
        _piggy = stage.Put(new Piggy(), stage.At(540, 850, 2), 0);
        _piggy.LocalRotation = Turn.Degrees(30, 0, 0);
        _ = Tween.Scale(_piggy, PiggySize, 0.5f, Ease.OutBack);
    }

    protected override void OnShown()
    {
        base.OnShown();
        _amount.Text = $"{Pass.GetPendingBankCoin()}";
        _open.Interactable = _invitation.Active = true;
        // Back to 860 first: the endless swing leaves the hand somewhere between there and 830.
        _hand.Offset = _hand.Offset with { Y = 860 };
        _ = Tween.SlideY(_hand, 830, 0.5f, Ease.InOutSine).Forever(yoyo: true).WhileActive();
    }

    private void Open()
    {
        // Read before the claim, because the counter, the falling number and the flight all need
        // the amount afterwards.
        int coins = Pass.GetPendingBankCoin();
        Pass.ClaimPendingBankCoin();
        Counter.Expect(coins);
        // Without this a second tap could claim again while the coins still fly.
        _open.Interactable = _invitation.Active = false;
        Feedback.Moment("coins-pour");
        _ = Tween.Value(coins, 0, LastLook, left => _amount.Text = $"{left:0}", target: this);
        _ = Tween.PunchScale(_piggy, 0.25f, LastLook, 5);
        Leave(Counter.Receive(coins, _open.ScreenRect.Centre)).Forget();
    }
}

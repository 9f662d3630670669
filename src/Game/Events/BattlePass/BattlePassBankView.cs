/*
 * Lays out the coin bank card of the battle pass once, in the constructor, and leaves the changing
 * parts to Show. Show copies the player's banked coins and the state of the lock; nothing here
 * follows the data, so it has to be called again after either changes.
 */
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// After the last tier everything that is earned goes into the piggy. It is opened when the season ends.
internal sealed class BattlePassBankView : Panel
{
    private readonly Label _coins = new() { Style = TextStyle.Prize with { Size = 120 } };
    private readonly Toy _lock = new("lock", 84) { Anchor = Anchor.TopRight, Offset = new(16, -18) };

    public BattlePassBankView()
        : base(PassLook.Gold)
    {
        Size = new(950, 410);
        Add(new Toy("piggy-bank", 340) { Anchor = Anchor.Left, Offset = new(40, -6) });
        Add(new Label("Coin bank") { Style = TextStyle.Title with { Outline = PassLook.OutlineOnGold }, Anchor = Anchor.Top, Offset = new(160, 44) });
        Add(new Row { Gap = 16, Anchor = Anchor.Centre, Offset = new(160, 14), Children = { new Toy("coin", 130), _coins } });
        Add(new Label("Yours when the season ends") { Style = TextStyle.Body with { Size = 40, Outline = PassLook.OutlineOnGold }, Anchor = Anchor.Bottom, Offset = new(160, -44) });
        Add(_lock);
    }

    public void Show(BattlePassPlayerData player)
    {
        _coins.Text = $"{player.BankCoin}";
        // The lock lies over the card only without the premium pass. The number of coins is shown
        // either way.
        _lock.Active = !player.HasPremiumPass;
    }
}

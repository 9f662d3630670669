using System.Globalization;
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// The player's coins, in the same corner of every screen. It counts to each new balance; coins that fly to it count one by one as they land.
public sealed class CurrencyView : Panel
{
    private const float CountSeconds = 2.5f;
    private const int FlyingCoins = 10;

    private readonly Label _amount = new() { Style = TextStyle.Counter, Anchor = Anchor.Stretch, Insets = new Insets(74, 4, 20, 4), SmallestSize = 26 };
    private readonly Picture _coin = new("coin") { Size = new(106), Anchor = Anchor.Left, Offset = new(-34, 0) };
    private Tween? _count;
    private float _shown;
    private int _settled;
    private int _onTheWay;

    public CurrencyView()
        : base(PanelStyle.Night)
    {
        Size = new Vector2(270, 82);
        Anchor = Anchor.TopLeft;
        Offset = new Vector2(64, 46);
        TakesTaps = false;
        Add(_amount);
        Add(_coin);
    }

    private int Balance => ServiceLocator.DataManager.Money - _onTheWay;

    /// Leaves coins out that the player has got, but is to see coming.
    public void Expect(int coins) => _onTheWay += coins;

    /// Expected coins fly here from a point of the screen.
    public Task Receive(int coins, UiElement layer, Vector2 from)
    {
        int landed = 0;
        return IconFlight.Play(layer, "coin", from, _coin, FlyingCoins, landed: () =>
        {
            int share = coins * (landed + 1) / FlyingCoins - coins * landed / FlyingCoins;
            Land(share, sparkles: landed is < 2 or >= FlyingCoins - 2);
            landed++;
        });
    }

    protected override void OnEnabled()
    {
        _onTheWay = 0;
        Jump();
    }

    protected override void OnDisabled() => _count?.Stop();

    protected override void OnFrame()
    {
        if (_settled == Balance)
            return;

        _settled = Balance;
        _count?.Stop();
        _count = Tween.Value(_shown, _settled, CountSeconds, Write, target: this);
    }

    private void Land(int coins, bool sparkles)
    {
        _onTheWay = Math.Max(0, _onTheWay - coins);
        Jump();
        Tween.StopAll(_coin.Object, complete: true);
        Tween.PunchScale(_coin, 0.22f, 0.2f, swings: 1);
        if (sparkles)
            _coin.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(8));

        ServiceLocator.SoundManager.Play(SoundType.Coin);
        ServiceLocator.HapticManager.PlayLight();
    }

    private void Jump()
    {
        _count?.Stop();
        _settled = Balance;
        Write(_settled);
    }

    private void Write(float coins)
    {
        _shown = coins;
        _amount.Text = MathF.Round(coins).ToString("N0", CultureInfo.InvariantCulture);
    }
}

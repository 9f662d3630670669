using System.Globalization;
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// The player's coins, in the same corner of every screen. It counts to each new balance; coins that fly to it count one by one as they land.
public sealed class CurrencyView : Counter
{
    private const float CountSeconds = 2.5f;
    private const int FlyingCoins = 10;

    private Tween? _count;
    private float _shown;
    private int _settled;
    private int _onTheWay;

    public CurrencyView()
        : base("coin")
    {
        Anchor = Anchor.TopLeft;
        Offset = new Vector2(64, 46);
        TakesTaps = false;
    }

    private int Balance => ServiceLocator.DataManager.Money - _onTheWay;

    /// Leaves coins out that the player has got, but is to see coming.
    public void Expect(int coins) => _onTheWay += coins;

    /// Expected coins fly here from a point of the screen.
    public Task Receive(int coins, UiElement layer, Vector2 from)
    {
        int landed = 0;
        return IconFlight.Play(layer, "coin", from, Icon, FlyingCoins, landed: () =>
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
        Tween.StopAll(Icon.Object, complete: true);
        Tween.PunchScale(Icon, 0.22f, 0.2f, swings: 1);
        if (sparkles)
            Icon.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(8));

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
        Text = MathF.Round(coins).ToString("N0", CultureInfo.InvariantCulture);
    }
}

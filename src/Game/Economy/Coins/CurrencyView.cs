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
        Icon.Object.Add(new FloatingTarget(ItemSpriteType.Currency));
    }

    private int Balance => ServiceLocator.DataManager.Money - _onTheWay;

    /// Leaves coins out that the player has got, but is to see coming.
    public void Expect(int coins) => _onTheWay += coins;

    public void Expect(IEnumerable<ItemData> rewards) => Expect(rewards.Where(static reward => reward.ItemType == ItemType.Coin).Sum(static reward => reward.Quantity));

    /// Expected coins fly here from a point of the screen. Should they never arrive, they are counted all the same.
    public async Task Receive(int coins, Vector2 from)
    {
        int landed = 0;
        int missing = coins;
        int count = FlightStyle.Coins.Count;
        try
        {
            await ParticleService.PlayFloating("coin", from, Icon, FlightStyle.Coins with { Landed = Land });
        }
        finally
        {
            _onTheWay = Math.Max(0, _onTheWay - missing);
        }

        void Land()
        {
            landed++;
            int left = coins - coins * landed / count;
            Count(missing - left, sparkles: landed <= 2 || landed > count - 2);
            ServiceLocator.SoundManager.Play(SoundType.Coin, pitch: SoundManager.Note(landed - count / 2));
            missing = left;
        }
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

    private void Count(int coins, bool sparkles)
    {
        _onTheWay = Math.Max(0, _onTheWay - coins);
        Jump();
        Tween.StopAll(Icon.Object, complete: true);
        Tween.PunchScale(Icon, 0.22f, 0.2f, swings: 1);
        if (sparkles)
            Icon.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(8));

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

using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

public sealed record LoadingIAPData(PaymentBackendType Backend) : IBaseUIData;

/// Lies over the game from the tap on a price until the purchase has ended one way or the other.
/// Nobody is held for ever: after a while, and whenever the payment goes on in the browser, there is a way back.
public sealed class LoadingIAP() : BlockerBase<LoadingIAPData>(new(PaymentBackendType.StoreIAP))
{
    private const float Patience = 8;

    /// Most answers come sooner and need no words.
    private const float QuickAnswer = 0.7f;

    private readonly Label _words = new() { Width = 680, Offset = new(0, 10) };
    private readonly Picture _picture = new() { Size = new(170), Anchor = Anchor.Top, Offset = new(0, 60) };
    private PopupFrame _card = null!;
    private Button _back = null!;
    private float _waited;

    protected override UiElement Build() => new UiElement
    {
        new Shade(0.55f),
        new LevelPause(),
        (_card = new PopupFrame
        {
            Size = new(780, 640),
            Children =
            {
                _picture,
                _words,
                (_back = new Button("Cancel", Cancel) { Style = ButtonStyle.Blue, Size = new(360, 120), Anchor = Anchor.Bottom, Offset = new(0, -50), Key = "Escape" }),
            },
        }),
    };

    protected override void OnShown()
    {
        bool isWeb = Data.Backend == PaymentBackendType.RarodoPayments;
        _picture.Sprite = isWeb ? "globe" : "hourglass-flowing";
        _words.Text = isWeb ? "Please pay in your browser.\nWhat you buy arrives here by itself." : "One moment, please…";
        _back.Active = isWeb;
        Tween.Delay(Patience, () => _back.Active = true, this).Unscaled().WhileActive();
        _waited = isWeb ? QuickAnswer : 0;
        _card.Active = isWeb;
        base.OnShown();
    }

    /// The store's own card is enough while it asks.
    protected override void OnFrame()
    {
        _waited = PurchaseSheet.IsOpen ? 0 : _waited + Time.UnscaledDelta;
        _card.Active = _waited >= QuickAnswer;
    }

    private static void Cancel() => ServiceLocator.IAPManager.GiveUp();
}

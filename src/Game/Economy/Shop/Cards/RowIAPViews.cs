using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// A card as low as a line: a picture, a few words and the price.
public abstract class RowIAPView : IAPView
{
    private const float PictureRoom = 204;

    protected RowIAPView(PurchaseTypeIAP type, IAPSource source, UiElement picture)
        : base(type, source, height: 150)
    {
        Add(new UiElement { Size = new(PictureRoom, 150), Anchor = Anchor.Left, Children = { picture } });
        Words.Anchor = Words.Align = Anchor.Left;
        Words.Offset = new(PictureRoom, -2);
        Add(Words);
        (Badge.Anchor, Badge.Offset) = (Anchor.TopLeft, new(-8, -16));
        Add(Badge);
    }

    protected Label Words { get; } = new() { Style = TextStyle.Row with { Size = 46 } };
}

/// A pack of coins. All of them look alike, so that amounts and prices can be compared line by line.
public sealed class CurrencyIAPView(PurchaseTypeIAP type, IAPSource source, int coins) : RowIAPView(type, source, new CoinHeap(coins))
{
    protected override void LoadProductContent()
    {
        Words.Style = TextStyle.Prize with { Size = 62 };
        if (Info.Currency > 0)
            Words.Text = Info.Currency.ToString("N0", CultureInfo.InvariantCulture);
    }
}

/// Bought once, adverts between levels are gone, and so is this card.
public sealed class NoAdsIAPView(IAPSource source) : RowIAPView(PurchaseTypeIAP.noAds, source, new Picture("shield") { Size = new(112) })
{
    protected override void LoadProductContent()
    {
        // The old price needs room too.
        Words.Style = Words.Style with { Size = IsWeb ? 34 : 46 };
        Words.Text = "No adverts\nbetween levels";
    }
}

/// The golden side of the season's pass.
public sealed class HolePassIAPView(IAPSource source) : RowIAPView(PurchaseTypeIAP.battlePass, source, new Picture("crown") { Size = new(116) })
{
    protected override void LoadProductContent()
    {
        string coins = Info.Currency > 0 ? string.Create(CultureInfo.InvariantCulture, $"\n<color=#ffe14a>+{Info.Currency:N0} coins</color>") : "";
        Words.Text = $"Gold Pass{coins}";
    }
}

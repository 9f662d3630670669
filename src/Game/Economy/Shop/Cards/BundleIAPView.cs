/*
 * Lays out a bundle's name, its coins and a row of its other rewards, while the price, the button
 * and the turning come from IAPView. The constructor only places the parts; IAPView calls
 * LoadProductContent to fill them when the card is enabled, turned or renewed.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// Coins together with other things, on a card of its own. One of them is the best offer.
public sealed class BundleIAPView : IAPView
{
    private readonly Row _rewardContainer = new() { Gap = 8, Anchor = Anchor.BottomLeft, Offset = new(32, -24), Align = Anchor.Left };
    private readonly Label _mainPrizeText = new() { Style = TextStyle.Prize, Wraps = false };
    private readonly Row _mainPrize;
    private readonly bool _isBest;

    public BundleIAPView(PurchaseTypeIAP type, IAPSource source, string name, bool isBest = false)
        : base(type, source, height: isBest ? 380 : 320)
    {
        _isBest = isBest;
        StorePrice.Offset = new(-78, -140);
        Add(new Label(name) { Style = TextStyle.Row with { Size = 46 }, Anchor = Anchor.TopLeft, Offset = new(40, 22), Wraps = false });
        Add(_mainPrize = new Row { Gap = 14, Anchor = Anchor.TopLeft, Offset = new(36, isBest ? 88 : 74), Children = { new Toy("coin", isBest ? 100 : 76), _mainPrizeText, Badge } });
        Add(_rewardContainer);
        if (isBest)
            Add(new BestOfferTag { Anchor = Anchor.TopRight, Offset = new(-24, 24) });
    }

    /// <summary>
    /// IAPView reads this again whenever it applies a state, so the best card changes its look with
    /// the backend too.
    /// </summary>
    protected override PanelStyle Look => !_isBest ? base.Look : IsWeb ? ShopLook.BestWeb : ShopLook.Best;

    protected override void LoadProductContent()
    {
        _mainPrize.Active = Info.Currency > 0;
        _mainPrizeText.Text = Info.Currency.ToString("N0", CultureInfo.InvariantCulture);
        // Emptied first, because this runs repeatedly on the same card and the rewards would
        // otherwise pile up.
        _rewardContainer.Clear();
        _rewardContainer.Add(Info.Extras.Select(static reward => new RewardItem(reward, 124)));
    }
}

/*
 * Offers the gold pass, with a summary of the golden prizes of the current season and a purchase
 * button. BuildPage lays out the fixed parts once, while OnShown refills the offer and the prizes
 * at each showing. The popup closes itself when the pass is bought or the season goes away. The
 * crown is part of the page, but the stage from CrownedOne moves it each frame.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// Sells the gold pass: what it brings, and where it can be had.
public sealed class BattlePassShopPopup() : EventPage("Gold Pass")
{
    private readonly Toy _crown = new(PassLook.Experience, 140) { Anchor = Anchor.TopLeft };
    private readonly Row _prizes = new() { Gap = 34 };
    private readonly UiElement _offer = new() { Size = new(880, 430), Anchor = Anchor.Bottom, Offset = new(0, -56) };

    private static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    protected override UiElement BuildPage() => new UiElement
    {
        _crown,
        new Panel(PanelStyle.Frame)
        {
            Size = new(980, 1140),
            Anchor = Anchor.Bottom,
            Offset = new(0, -60),
            Children =
            {
                new Label("A golden prize on every step!") { Style = TextStyle.Title with { Size = 58 }, Anchor = Anchor.Top, Offset = new(0, 52) },
                new Panel(PassLook.Gold) { Size = new(880, 270), Anchor = Anchor.Top, Offset = new(0, 146), Children = { _prizes } },
                new Row
                {
                    Gap = 24,
                    Anchor = Anchor.Top,
                    Offset = new(0, 446),
                    Children = { new Toy("piggy-bank", 140), new Label("and a bank that saves\ncoins after the last step") },
                },
                _offer,
            },
        },
    };

    protected override Stage BuildStage() => CrownedOne.BuildStage(_crown, y: 634, size: 1.2f);

    protected override void OnCreated()
    {
        Listen(Pass.OnPremiumPurchased, Close);
        // The event also comes with a season when its data merely changes; the popup stays open
        // then.
        Listen(Pass.OnBattlePassDataChanged, season =>
        {
            if (season == null)
                Close();
        });
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Tells the store where the player came from: the pass page, if it is active beneath, or
        // anywhere else.
        bool isFromPage = ServiceLocator.UIManager.IsActive(UITypes.BattlePassOverlay);
        // Filled before the season is looked up, so the offer is there even if the early return
        // below leaves the prizes empty.
        _offer.Clear();
        _offer.Add(new EgoOfferStateController(PurchaseTypeIAP.battlePass, isFromPage ? IAPSource.pass_ticket_panel : IAPSource.battle_pass_panel) { LocalScale = new(1.07f) });
        _prizes.Clear();
        if (Pass.GetCurrentBattlePass() is not { } season)
            return;

        foreach (var type in (ItemType[])[ItemType.Coin, ItemType.HeartMinutes, ItemType.UfoBooster, ItemType.RainbowBooster])
        {
            // Adds up one type over all golden tiers. With 100 coins in one tier and 200 in
            // another, a single picture shows 300; a type that never occurs gets none.
            int amount = season.AllPrizes(isPremium: true).Where(item => item.ItemType == type).Sum(static item => item.Quantity);
            if (amount > 0)
                _prizes.Add(new RewardItem(new ItemData { ItemType = type, Quantity = amount }, 180));
        }
    }

    protected override void OnFrame() => TimeLeft = Pass.TimeLeft;
}

/*
 * Builds the tile for one prize of a tier, free or golden, and switches it between locked,
 * claimable and claimed. The constructor makes the parts once, with a chest or the plain prizes
 * inside, and passes taps on to the callbacks it was given. Show then switches and moves those
 * parts to fit the player's data, so it has to be called again after that data changes. The tile
 * itself claims and buys nothing.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// One half of a tier: locked, to be claimed, or claimed.
internal sealed class BattlePassPrizeView : Panel
{
    private readonly UiElement _content;
    private readonly Tick _tick = new(72) { Anchor = Anchor.TopRight, Offset = new(14, -14) };
    private readonly Toy _lock = new("lock", 72) { Anchor = Anchor.TopRight, Offset = new(16, -18) };

    public BattlePassPrizeView(BattlePassRemoteData season, int tier, bool isPremium, Action<BattlePassPrizeView> claim, Action buyPass, Action<BattlePassPrizeView> lookInside)
        : base(isPremium ? PassLook.Gold : PanelStyle.Inset)
    {
        (Tier, IsPremium) = (tier, isPremium);
        Prizes = season.PrizesOf(tier, isPremium).Merged();
        Size = new Vector2(400, 196);
        Add(_content = new UiElement { Size = Size });
        Add(_tick);
        Add(_lock);
        // Stretched over the whole tile but added before the chest's button, so a tap on the chest
        // still looks inside.
        Add(BuyButton = new Button(buyPass) { Name = $"Golden prize {tier}", Style = ButtonStyle.Bare, Anchor = Anchor.Stretch });
        // The tier must be a valid index into Levels. A missing item, no chest type or an unknown
        // one leads to the plain prizes.
        if ((isPremium ? season.Levels![tier].PremiumItem : season.Levels![tier].FreeItem)?.ChestType is ("Small" or "Medium" or "Large") and var chest)
            PutChest(chest, () => lookInside(this));
        else
            PutPrizes();

        // Above the chest, which can be tapped too.
        Add(ClaimButton = new Button("Claim", () => claim(this)) { Size = new(260, 84), Anchor = Anchor.Bottom, Offset = new(0, 8) });
    }

    public int Tier { get; }

    public bool IsPremium { get; }

    public IReadOnlyList<ItemData> Prizes { get; }

    public Button ClaimButton { get; }

    /// Without the gold pass, a golden prize leads there.
    public Button BuyButton { get; }

    public void Show(BattlePassPlayerData player, bool isReached)
    {
        bool isOpen = isReached && (player.HasPremiumPass || !IsPremium);
        // A golden prize claimed earlier counts as locked again if the player no longer has the
        // gold pass, because isOpen comes first.
        bool isClaimed = isOpen && (IsPremium ? player.ClaimedPremiumRewards : player.ClaimedFreeRewards).Contains(Tier);
        bool isReady = isOpen && !isClaimed;
        _tick.Active = isClaimed;
        _lock.Active = !isOpen;
        ClaimButton.Active = isReady;
        // Doesn't look at isReached, so golden prizes of tiers far ahead lead to the gold pass
        // too.
        BuyButton.Active = IsPremium && !player.HasPremiumPass;
        _content.Alpha = isClaimed ? 0.5f : 1;
        _content.Offset = new Vector2(0, isReady ? -36 : 0);
        _content.LocalScale = new Vector3(isReady ? 0.86f : 1);
    }

    /// A tap tells what is in it.
    private void PutChest(string type, Action lookInside)
    {
        // The constructor lets just three sizes through, so the last case means "Small".
        var (picture, size) = type switch { "Large" => ("chest-orange", 156), "Medium" => ("chest-violet", 140), _ => ("chest-green", 124) };
        Add(new Button(lookInside) { Name = $"Chest {Tier}", Style = ButtonStyle.Bare, Size = new(190, 170) });
        _content.Add(new Toy(picture, size));
    }

    private void PutPrizes()
    {
        // Two or more prizes share the tile at 0.6: pictures go from 130 to 78 and the text from
        // 60 to 36.
        float scale = Prizes.Count > 1 ? 0.6f : 1;
        var amount = TextStyle.Outlined(60 * scale, IsPremium ? PassLook.OutlineOnGold : 0x2d1690);
        _content.Add(new Row { Gap = 0, Children = { Prizes.Select(prize => new RewardLine(prize, 130 * scale, amount)) } });
    }
}

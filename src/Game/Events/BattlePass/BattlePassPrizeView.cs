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

    public BattlePassPrizeView(BattlePassRemoteData season, int tier, bool isPremium, Action<BattlePassPrizeView> claim, Action buyPass)
        : base(isPremium ? PassLook.Gold : PanelStyle.Inset)
    {
        (Tier, IsPremium) = (tier, isPremium);
        Prizes = season.PrizesOf(tier, isPremium);
        Size = new Vector2(400, 196);
        Add(_content = new UiElement { Size = Size });
        Add(_tick);
        Add(_lock);
        Add(BuyButton = new Button(buyPass) { Name = $"Golden prize {tier}", Style = ButtonStyle.Bare, Anchor = Anchor.Stretch });
        Add(ClaimButton = new Button("Claim", () => claim(this)) { Size = new(260, 84), Anchor = Anchor.Bottom, Offset = new(0, 8) });
        if (Prizes.Count == 1)
            Put(Prizes[0], new(-90, 0), 130, new(70, 0), 60);
        else
            PutChest((isPremium ? season.Levels![tier].PremiumItem : season.Levels![tier].FreeItem)?.ChestType);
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
        bool isClaimed = isOpen && (IsPremium ? player.ClaimedPremiumRewards : player.ClaimedFreeRewards).Contains(Tier);
        bool isReady = isOpen && !isClaimed;
        _tick.Active = isClaimed;
        _lock.Active = !isOpen;
        ClaimButton.Active = isReady;
        BuyButton.Active = IsPremium && !player.HasPremiumPass;
        _content.Alpha = isClaimed ? 0.5f : 1;
        _content.Offset = new Vector2(0, isReady ? -36 : 0);
        _content.LocalScale = new Vector3(isReady ? 0.86f : 1);
    }

    /// Up to four things beside the chest that holds them.
    private void PutChest(string? chest)
    {
        string? picture = chest switch { "Small" => "package", "Medium" => "toolbox", "Large" => "gift", _ => null };
        float left = picture == null ? -165 : -50;
        if (picture != null)
            _content.Add(new Toy(picture, 116) { Offset = new(-124, 0) });

        for (int i = 0; i < Prizes.Count; i++)
        {
            var place = new Vector2(left + i % 2 * 124, Prizes.Count <= 2 ? 0 : i / 2 * 84 - 42);
            Put(Prizes[i], place, 66, place + new Vector2(62, 4), 36);
        }
    }

    private void Put(ItemData prize, Vector2 at, float size, Vector2 amountAt, float textSize)
    {
        _content.Add(new Toy(RewardSpriteProvider.GetForReward(prize) ?? "gift", size) { Offset = at });
        _content.Add(new Label(RewardSpriteProvider.FormatAmount(prize)) { Style = TextStyle.Outlined(textSize, IsPremium ? PassLook.OutlineOnGold : 0x2d1690), Offset = amountAt, Wraps = false });
    }
}

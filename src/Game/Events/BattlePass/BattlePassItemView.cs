/*
 * Draws one row of the season's list: two prize views side by side, a numbered badge and a bar
 * that leads down to the next row. The constructor builds the parts once. Show can then be called
 * repeatedly with the player's record: it recolours the badge, tells both prize views whether the
 * tier is reached, and animates the bar to the share that ProgressBeyond returns.
 */
using Scurry.Engine;

namespace Scurry.Game.Events.BattlePass;

/// A tier of the season: its free prize, its golden one, and between them the way there.
internal sealed class BattlePassItemView : UiElement
{
    public const float RowHeight = 200;
    public const float Gap = 22;

    private const float FillSeconds = 1;
    /// <summary>
    /// From the middle of one row to the middle of the next: 200 + 22 = 222.
    /// </summary>
    private const float Way = RowHeight + Gap;

    private readonly BattlePassRemoteData _season;
    private readonly int _tier;
    private readonly Block _reached = new(0x5fe070) { Size = new(20, 0), Radius = 10, Anchor = Anchor.Top, Offset = new(0, RowHeight / 2) };
    private readonly Panel _level = new(ButtonStyle.Violet.Face) { Size = new(96), Radius = 48 };
    private readonly Label _number;

    public BattlePassItemView(BattlePassRemoteData season, int tier, Action<BattlePassPrizeView> claim, Action buyPass, Action<BattlePassPrizeView> lookInside)
    {
        (_season, _tier) = (season, tier);
        Size = new(960, RowHeight);
        Free = new BattlePassPrizeView(season, tier, isPremium: false, claim, buyPass, lookInside) { Offset = new(-275, 0) };
        Premium = new BattlePassPrizeView(season, tier, isPremium: true, claim, buyPass, lookInside) { Offset = new(275, 0) };
        _level.Add(_number = new Label($"{tier}"));
        // The last tier has no row below it, so it gets no track.
        if (tier < season.TierCount() - 1)
            Add(new Block(0x3f23a8) { Size = new(30, Way), Anchor = Anchor.Top, Offset = new(0, RowHeight / 2) });

        Add(_reached);
        Add(Free);
        Add(Premium);
        Add(_level);
    }

    public BattlePassPrizeView Free { get; }

    public BattlePassPrizeView Premium { get; }

    public void Show(BattlePassPlayerData player)
    {
        bool isReached = _season.IsReached(_tier, player.CurrentExp);
        var look = isReached ? ButtonStyle.Green : ButtonStyle.Violet;
        _level.Style = look.Face;
        _number.Style = TextStyle.Outlined(54, look.Outline);
        Free.Show(player, isReached);
        Premium.Show(player, isReached);

        float way = Way * ProgressBeyond(player.CurrentExp);
        // A refresh that leaves the length unchanged starts no tween.
        if (way != _reached.Height)
            _ = Tween.Resize(_reached, _reached.Size with { Y = way }, FillSeconds, Ease.OutQuad);
    }

    /// Towards the next tier, from 0 to 1.
    private float ProgressBeyond(int exp)
    {
        // The last tier must leave here, as the lines below read the points of the tier after it.
        if (!_season.IsReached(_tier, exp) || _tier == _season.TierCount() - 1)
            return 0;

        // With this tier at 100 points and the next at 150, 120 exp gives 20 / 50 = 0.4, a bar of
        // 88.8 out of 222.
        float from = _season.PointsFor(_tier), to = _season.PointsFor(_tier + 1);
        return to <= exp ? 1 : (exp - from) / (to - from);
    }
}

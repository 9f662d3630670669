using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// What won levels bring: one for each, more by wins in a row, and twice as much by the double bonus.
public readonly record struct TokenCount(int Raw, int PreX2, int All)
{
    private bool IsStreak => Raw > 0 && Raw < PreX2;

    private bool IsDoubled => PreX2 > 0 && PreX2 < All;

    /// Before the bonuses.
    public int First => IsStreak ? Raw : IsDoubled ? PreX2 : All;

    public Bonus[] Bonuses =>
    [
        .. IsStreak ? [new Bonus(DynamicQuestMultiplierService.InShort((float)PreX2 / Raw), PreX2)] : Array.Empty<Bonus>(),
        .. IsDoubled ? [new Bonus("x2", All)] : Array.Empty<Bonus>(),
    ];
}

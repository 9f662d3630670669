namespace Scurry.Game.Events.BattlePass;

/// Months without a season of their own have one all the same. They count on from November 2025, which is 6.
internal static class SeasonCalendar
{
    public const int Template = -1;

    private const int FirstId = 6;

    private static readonly DateTime _first = new(2025, 11, 1, 0, 0, 0, DateTimeKind.Utc);

    /// Before the first the template itself is played.
    public static int IdAt(DateTime now) => now < _first ? Template : MonthsBetween(_first, now) + FirstId;

    /// From the month's first second to its last.
    public static (DateTime Start, DateTime End) DatesOf(int id)
    {
        if (id == Template)
            return (new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc), new(2099, 12, 31, 23, 59, 59, DateTimeKind.Utc));

        var start = _first.AddMonths(id - FirstId);
        return (start, start.AddMonths(1).AddSeconds(-1));
    }

    public static BattlePassRemoteData Fill(this BattlePassRemoteData template, int id) => new()
    {
        ID = id,
        IsActive = true,
        ActivatedLevel = template.ActivatedLevel,
        StartDate = DatesOf(id).Start,
        EndDate = DatesOf(id).End,
        Levels = template.Levels,
        ExpPerLevel = template.ExpPerLevel,
        ExcessXpCoinMultiplier = template.ExcessXpCoinMultiplier,
    };

    private static int MonthsBetween(DateTime from, DateTime to) => (to.Year - from.Year) * 12 + to.Month - from.Month;
}

/*
 * Supplies the current time and the last stored server time, both shifted ahead while
 * BPTimeDataSet is 1. Parsing is left to DateTexts.
 */
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The time that the player's visits are counted by. Developers can let it run ahead, into the next month.
public sealed partial class DataManager
{
    private static bool IsBattlePassClockAhead => Settings.GetInt("BPTimeDataSet") == 1;

    public static bool TryParseDateWithMultipleFormats(string? dateStr, out DateTime result) => DateTexts.TryParse(dateStr, out result);

    public static bool TryParseDateWithMultipleFormats(string? dateStr, string[] formats, out DateTime result) =>
        DateTexts.TryParse(dateStr, formats, out result);

    /// <summary>
    /// AddMonths stops at the month's end: 31 January 2025 becomes 28 February, then 1 March.
    /// </summary>
    public DateTime GetSecureServerTime() =>
        IsBattlePassClockAhead ? ServerTime.NowUtc.AddMonths(1).AddDays(1) : ServerTime.NowUtc;

    public DateTime GetLastServerTime()
    {
        // The save comes first, then the settings, then the present time.
        string text = PlayerSaveDataStorage.LastServerTime is { Length: > 0 } known
            ? known
            : Settings.GetText("LastServerTime", DateTexts.WriteSeconds(ServerTime.NowUtc));

        // Text that neither parser can read is logged and replaced by the present time.
        if (!DateTexts.TryParse(text, out var time)
            && !DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out time))
        {
            Log.Error($"LastServerTime parse edilemedi: '{text}', mevcut server time kullanılıyor");
            time = ServerTime.NowUtc;
        }

        // For the same moment this lies four days past GetSecureServerTime.
        return IsBattlePassClockAhead ? time.AddMonths(1).AddDays(5) : time;
    }
}

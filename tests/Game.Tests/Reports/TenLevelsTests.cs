/*
 * Plays ten recorded levels against a ReportServer and checks the reports for names, order and
 * parameters, and the game for not being influenced by the server. RecordedRun plays and notes the
 * screens; the server records what comes in. OfLevels leaves out reports without a level and
 * repeated ones, and NameOf and ParametersOf turn the rest into short texts for comparison. What
 * RecordedRun does in a level and the expected lines here have to be changed together.
 */
using Newtonsoft.Json.Linq;

namespace Scurry.Game.Tests.Reports;

public sealed class TenLevelsTests
{
    /// <summary>
    /// The bars separate texts, whole numbers and others. This ends among the whole numbers, so an
    /// event can add more of them before its second bar.
    /// </summary>
    private const string Situation = "fail_reason inf_heart x2_bonus | money heart fail_count alien_delivery_step alien_delivery_capacity rainbow_orb_step";
    private const string Multipliers = "meteor_hunt_multiplier dynamic_quest_multiplier";
    private const string Failure = $"{Situation} rainbow_orb_used_count | fail_remaining_level_percentage";

    /// Texts, whole numbers and others, each kind in its order.
    private static readonly Dictionary<string, string> _parameters = new()
    {
        ["level_started"] = $"{Situation} | fail_remaining_level_percentage move_count {Multipliers}",
        ["level_completed"] = $"{Situation} rainbow_orb_used_count | time move_count {Multipliers}",
        ["consecutive_level_completed"] = " | win_streak same_level_enter_count rainbow_orb_step rainbow_orb_used_count | ",
        ["level_failed"] = $"{Failure} move_count {Multipliers}",
        ["giveup_clicked"] = $"{Failure} move_count {Multipliers}",
        ["keep_playing_purchased"] = $"{Failure} offer_stage {Multipliers}",
        ["keep_playing_cantafford"] = $"{Failure} offer_stage {Multipliers}",
        ["keep_playing_rejected"] = $"{Failure} offer_stage {Multipliers}",
        ["booster_used"] = "id is_rainbow_orb_activated | level rainbow_orb_step rainbow_orb_used_count | ",
        ["iap_store_opened"] = "source key2 |  | ",
    };

    [Fact]
    public void EveryEventArrivesWholeAndInOrder()
    {
        const string Won = "level_completed consecutive_level_completed coin:level_end_ui";
        const string GivenUp = "keep_playing_rejected level_failed giveup_clicked";
        // A line has the number of the level and its reports in order. Levels 3 and 6 are given up
        // and started again, so level_started is there twice; level 2 goes on after a purchase and
        // has it once.
        string[] expected =
        [
            $"1: coin:game_start_currency level_started {Won}",
            $"2: level_started level_failed keep_playing_purchased coin:fail_keep_playing {Won}",
            $"3: level_started level_failed {GivenUp} level_started {Won}",
            $"4: level_started {Won}",
            $"5: level_started ExtraSlotBooster:used booster_used {Won}",
            $"6: level_started level_failed keep_playing_cantafford iap_store_opened level_failed {GivenUp} level_started {Won}",
            .. Enumerable.Range(7, 4).Select(static level => $"{level}: level_started {Won}"),
        ];

        // The run is declared after the server and so disposed before it: the game ends while its
        // server still listens.
        using var server = new ReportServer(ServerMood.Good);
        using var run = new RecordedRun();
        run.Play(server);
        int count = expected.Sum(static line => line.Split(' ').Length - 1);
        // Reports may still be on their way when the last level ends. The result is not checked,
        // since the comparison below shows what is missing.
        run.WaitFor(() => OfLevels(server).Count() >= count);

        // Grouping keeps the order of arrival, both of the levels and within each, so a late
        // report breaks the comparison.
        Assert.Equal(expected, OfLevels(server).GroupBy(static record => (int)record.Data["level"]!)
            .Select(static level => $"{level.Key}: {string.Join(' ', level.Select(static record => NameOf(record.Path, record.Data)))}"));
        foreach (var (_, data) in OfLevels(server).Where(static record => record.Path == "/v3/event"))
        {
            Assert.Equal(_parameters[(string)data["type"]!], ParametersOf(data));
            Assert.Equal((string?)data["level"], (string?)data["level_id"]);
            // Checked in both directions: a completed or failed level has a time above zero, and
            // no other event has one.
            Assert.Equal((string?)data["type"] is "level_completed" or "level_failed", (long)data["level_time"]! > 0);
        }
    }

    /// To the frame.
    [Fact]
    public void TheGamePlaysTheSameWhateverTheServerDoes()
    {
        var seen = new List<List<string>>();
        // The good server comes first, as its run is the measure for the others.
        foreach (var mood in new[] { ServerMood.Good, ServerMood.Silent, ServerMood.Moody })
        {
            using var server = new ReportServer(mood);
            using var run = new RecordedRun();
            run.Play(server);
            seen.Add(run.Seen);
        }

        // Each note begins with its frame, so even the same screen one frame later is a
        // difference.
        Assert.All(seen, other => Assert.Equal(seen[0], other));
    }

    /// What has to do with adverts comes at its own pace. A report whose answer took too long is sent once more.
    private static IEnumerable<(string Path, JObject Data)> OfLevels(ReportServer server) => server.Records
        .Where(static record => (int)record.Data["level"]! > 0)
        .DistinctBy(static record => (int)record.Data["order"]!);

    /// <summary>
    /// Transactions have no name of their own and are told by type and source, as in
    /// coin:level_end_ui.
    /// </summary>
    private static string NameOf(string path, JObject data) => path == "/v3/event" ? (string)data["type"]! : $"{data["type"]}:{data["source"]}";

    /// <summary>
    /// Places without a key are skipped, but a kind without parameters still gives an empty part
    /// between the bars. That is why some expected texts begin or end with one.
    /// </summary>
    private static string ParametersOf(JObject data) => string.Join(" | ", new[] { "string", "int", "double" }.Select(kind =>
        string.Join(' ', Enumerable.Range(1, 8).Select(place => (string?)data[$"key_{kind}{place}"]).OfType<string>())));
}

/*
 * Builds the log line of an event from its name, level and parameters. Write takes the keys and
 * their order from _shown, or lists all parameters if the event is not there, and Describe turns
 * each key into "name=value". Values come from Params.Values, where secrets are already masked.
 */
using System.Globalization;

namespace Scurry.Game.Analytics;

/// Each event as a line in the log: short, with what a developer looks for.
internal static class EventLines
{
    /// <summary>
    /// Keys are parted by single spaces, as Write splits at each one; a doubled space would give an
    /// empty key.
    /// </summary>
    private const string Live = "inf_heart x2_bonus money heart";
    private const string Alien = "alien_delivery_step alien_delivery_capacity";
    private const string Multipliers = "meteor_hunt_multiplier dynamic_quest_multiplier";
    private const string Orb = "rainbow_orb_step rainbow_orb_used_count";

    private const string KeepPlaying = "fail_reason " + Live + " fail_count alien_delivery_capacity " + Orb + " fail_remaining_level_percentage offer_stage " + Multipliers;

    /// Those that don't simply list their parameters. "name:key" shows a parameter by another name.
    private static readonly Dictionary<string, string> _shown = new()
    {
        [Rarodo.LEVEL_STARTED] = $"{Live} {Alien} {Multipliers} rainbow_orb_step",
        [Rarodo.LEVEL_COMPLETED] = $"{Live} fail_count {Alien} time move_count {Multipliers} {Orb}",
        [Rarodo.LEVEL_FAILED] = $"fail_reason {Live} fail_count {Alien} fail_remaining_level_percentage move_count {Multipliers} {Orb}",
        ["keep_playing_purchased"] = KeepPlaying,
        ["keep_playing_cantafford"] = KeepPlaying,
        ["keep_playing_rejected"] = KeepPlaying,
        ["consecutive_level_completed"] = "win_streak " + Orb,
        ["battle_pass_activated"] = "tier battle_pass_no total_steps start:battle_pass_start_date finish:battle_pass_finish_date",
        ["battle_pass_golden_ticket_activated"] = "tier battle_pass_no total_steps consecutive:consecutive_battle_pass_purchase source",
    };

    /// <summary>
    /// Other events appear under their own name.
    /// </summary>
    private static readonly Dictionary<string, string> _titles = new()
    {
        [Rarodo.LEVEL_STARTED] = "LevelStarted",
        [Rarodo.LEVEL_COMPLETED] = "LevelCompleted",
        [Rarodo.LEVEL_FAILED] = "LevelFailed",
    };

    public static string Write(string tag, string name, int level, Params? parameters, string? levelId = null)
    {
        // A key may be set in one kind only: the same key as text and as number makes ToDictionary
        // throw.
        var values = (parameters?.Values ?? []).ToDictionary();
        // The level is left out because the start of the line already shows it.
        var shown = _shown.TryGetValue(name, out string? keys) ? keys.Split(' ') : values.Keys.Where(static key => key != "level");
        string start = string.Create(CultureInfo.InvariantCulture, $"[{tag}] {_titles.GetValueOrDefault(name, name)} | level={level}");
        return string.Join(", ", [levelId == null ? start : $"{start}, levelId={levelId}", .. shown.Select(key => Describe(key, parameters!, values))]);
    }

    private static string Describe(string key, Params parameters, Dictionary<string, string?> values)
    {
        // "start:battle_pass_start_date" reads battle_pass_start_date and prints it as start;
        // without a colon both names are the same. A missing value leaves "start=".
        string[] names = key.Split(':');
        // These two are rounded to two decimals and have to be set as doubles; if one is missing
        // or of another kind, the lookup throws.
        string? value = key is "time" or "fail_remaining_level_percentage"
            ? parameters.doubleVals[key].ToString("F2", CultureInfo.InvariantCulture)
            : values.GetValueOrDefault(names[^1]);
        return $"{names[0]}={value}";
    }
}

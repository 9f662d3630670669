/*
 * Tells the attribution partner when the player reaches a milestone in advert revenue, adverts
 * watched or time played, or when a rule from the server holds. Watch fetches the rules once, if
 * they are enabled, and then checks the play time every minute. The revenue and advert methods
 * send their own token first and then call CheckDynamicEvents. Unique tokens already sent and the
 * position in the play-time list are kept in the settings, so a later run does not repeat them.
 */
using Scurry.Engine;
using Scurry.Game.Analytics.Conditions;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// Tells attribution of what makes a player worth an advert: adverts watched, money earned, time played,
/// and whatever the server has made a rule of.
public sealed class TavrinEventUtils
{
    private const string Tag = "[TavrinEventUtils]";
    private const string KeySentTokens = "TV_Sent_Tokens";
    private const string KeyPlayTimeCounter = "TV_PlayTime_Counter_v2";
    /// <summary>
    /// A token that contains this text is logged as an error by Send and goes to no partner.
    /// </summary>
    private const string Placeholder = "TEMP_VOSK";

    private const float MinuteSeconds = 60;
    private const int LongestRequest = 15;

    private static readonly PerGame<TavrinEventUtils> _instance = new(static () => new TavrinEventUtils());

    /// <summary>
    /// Must run from the highest to the lowest, because the first amount reached ends the search: 6
    /// dollars sends the token for 5 and no other.
    /// </summary>
    private static readonly (float Dollars, AttributionToken Token)[] _revenues =
    [
        (10, AttributionToken.Revenue_10),
        (5, AttributionToken.Revenue_5),
        (2, AttributionToken.Revenue_2),
        (1, AttributionToken.Revenue_1),
    ];

    /// <summary>
    /// Must rise, and new entries belong at the end: the settings store a position in this list, so
    /// an insertion would shift what it means for existing players.
    /// </summary>
    private static readonly (int Minutes, AttributionToken Token)[] _playTimes =
    [
        (30, AttributionToken.Timespend_30),
        (60, AttributionToken.Timespend_60),
        (120, AttributionToken.Timespend_120),
        (210, AttributionToken.Timespend_210),
    ];

    /// <summary>
    /// The tokens are saved as one text with commas between them, so a token must not contain a
    /// comma itself.
    /// </summary>
    private readonly HashSet<string> _sentTokens = [.. Settings.GetText(KeySentTokens).Split(',', StringSplitOptions.RemoveEmptyEntries)];
    private readonly ExpressionParser _conditions = new();
    private List<Events> _dynamicEvents = [];
    private bool _dynamicEventsLoggedOnce;
    /// <summary>
    /// Stays false until a check has gone through the rules; until then they see newSession as
    /// true.
    /// </summary>
    private bool _hasProcessedAppLaunch;

    private TavrinEventUtils()
    {
    }

    private static KeyValueStore Settings => Platform.Current.Settings;

    public static TavrinEventUtils GetInstance() => _instance.Value;

    /// For one advert that was paid for.
    public void SendRevenueEvents(float revenue)
    {
        // Revenue below the lowest amount sends nothing and does not check the rules either.
        foreach (var (dollars, token) in _revenues)
        {
            if (revenue < dollars)
                continue;

            Send(token.Text());
            CheckDynamicEvents();
            return;
        }
    }

    public void SendInterstitialEvents() => CountAdvert("TV_Interstitial_watch_Counter", static watched => watched switch
    {
        10 => AttributionToken.FullScreenWatched_10,
        25 => AttributionToken.FullScreenWatched_25,
        50 => AttributionToken.FullScreenWatched_50,
        _ => null,
    });

    public void SendRewardedEvents() => CountAdvert("TV_rewarded_watch_Counter", static watched => watched switch
    {
        10 => AttributionToken.RewardedWatched_10,
        25 => AttributionToken.RewardedWatched_25,
        50 => AttributionToken.RewardedWatched_50,
        _ => null,
    });

    /// Sends whatever holds by the server's rules.
    public void CheckDynamicEvents()
    {
        if (RarodoCore.Instance?.openResponse?.internal_config is not { } config)
            return;

        // This is reached after each counted advert, so the flag keeps the log to a single line.
        if (!config.dynamic_events_enabled)
        {
            if (!_dynamicEventsLoggedOnce)
                RarodoLog.Log(Tag, "Dynamic Events Disabled");

            _dynamicEventsLoggedOnce = true;
            return;
        }

        if (_dynamicEvents.Count == 0)
        {
            RarodoLog.Log(Tag, "No dynamic events to check");
            return;
        }

        // Works on a copy of the facts; the two entries set here replace any of the same name.
        var context = new Dictionary<string, object?>(PlayerFacts.Collect())
        {
            ["levelCompleteCount"] = MetaDataUtils.GetInstance().GetLevelCompleteCount(),
            ["newSession"] = !_hasProcessedAppLaunch,
        };
        foreach (var rule in _dynamicEvents)
        {
            // A unique rule that was already sent is skipped before its condition is evaluated. A
            // rule that is not unique is sent at each check in which it holds.
            if ((rule.unique && _sentTokens.Contains(rule.token)) || !_conditions.EvaluateExpression(context, rule.condition))
                continue;

            Send(rule.token);
            // Remembered only after sending, and written at once so that the next run knows of it.
            if (rule.unique && _sentTokens.Add(rule.token))
                Settings.Set(KeySentTokens, string.Join(',', _sentTokens));
        }

        // Set after the loop, so that all rules of the first check see the same newSession.
        _hasProcessedAppLaunch = true;
    }

    /// Once the server has opened: its rules, and the player's time from now on.
    internal async Task Watch(CancellationToken token)
    {
        // Needs an existing core. The rules are awaited before the first look at the play time,
        // and they are not asked for again.
        if (RarodoCore.Instance!.openResponse?.internal_config?.dynamic_events_enabled == true)
            await AskForRules();

        while (true)
        {
            // Whole minutes only: 3,599,999 milliseconds are 59 minutes, so the mark at 60 is not
            // reached yet.
            long minutes = RarodoCore.Instance.timeSpend / 60_000;
            int told = Math.Max(0, Settings.GetInt(KeyPlayTimeCounter));
            // Catches up on several marks at once: at 130 minutes with nothing told, it sends 30,
            // 60 and 120 and stops at position 3, where 210 waits.
            for (; told < _playTimes.Length && _playTimes[told].Minutes <= minutes; told++)
                Send(_playTimes[told].Token.Text());

            Settings.Set(KeyPlayTimeCounter, told);
            // The loop has no end of its own; it stops when cancelling the token breaks off this
            // wait.
            await Wait.RealSeconds(MinuteSeconds, token);
        }
    }

    private async Task AskForRules()
    {
        var answer = await new GenericNetworkManager<List<Events?>>().PostWithResponse(
            BackendSettings.Current.Url("backend", "/v3/event/retrieve"),
            RarodoData.Wrap(new BaseData()),
            LongestRequest);
        // The server's list may hold null entries or rules without a token or condition, which the
        // check could not use, so they are dropped here. A missing list counts as empty.
        _dynamicEvents = [.. (answer.data ?? []).OfType<Events>().Where(static rule => rule is { token: not null, condition: not null })];
        if (_dynamicEvents.Count == 0)
            RarodoLog.Log(Tag, "No logic received from the server");
        else
            CheckDynamicEvents();
    }

    /// The milestone is looked up before this advert counts.
    private void CountAdvert(string counter, Func<int, AttributionToken?> milestone)
    {
        var counters = MetaDataUtils.GetInstance();
        // With 10 saved, this is the eleventh advert: the token for 10 is sent and the counter
        // then moves to 11. The match is exact, so each milestone is met at one count only.
        var reached = milestone(Settings.GetInt("rarodo_" + counter));
        counters.IncrementByOne("rarodo_" + counter);
        counters.IncrementByOne("rarodo_session_" + counter);
        // Between milestones this passes an empty token, which Send only logs.
        Send(reached?.Text() ?? "");
        CheckDynamicEvents();
    }

    private static void Send(string token)
    {
        if (token.Length == 0)
            RarodoLog.Log(Tag, "Token is not filled, no condition is matched");
        else if (token.Contains(Placeholder))
            RarodoLog.LogError(Tag, "Token is not injected. Make sure you imported the vosk correctly.");
        else
            Partners.Tell(PartnerKind.Attribution, token);
    }

    /// A rule of the server. Unique ones are sent once per player.
    private sealed record Events(string token, string condition, bool unique);
}

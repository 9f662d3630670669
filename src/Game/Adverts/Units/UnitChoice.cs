/*
 * Settles which UnitFlow a format uses, trying the richest setup first: two tracks of the
 * optimiser, then a chain of rising prices, then a ladder of units, then a single unit. The public
 * Choose picks the ids and switches of the format, the private one walks through the setups and
 * returns the first that is available. On the way it collects units in _withoutDirectBids and
 * turns off the mediation's own retries where needed. TellAboutDirectBids sends what has been
 * collected up to then, so it has to come after the Choose calls whose units it should name.
 */
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Decides in which order each format asks its units: as the optimiser likes, along a chain of rising prices, from the
/// dearest of three down, or only one.
internal sealed class UnitChoice
{
    private readonly AdvertOptimisation _optimisation;
    private readonly IAdvertOptimiser _optimiser;
    private readonly AdConfig _config = RarodoCore.Instance?.openResponse?.ad_config ?? new AdConfig();
    private readonly bool _isTest;

    /// Units whose networks shall not bid directly.
    private readonly List<string> _withoutDirectBids = [];

    public UnitChoice(AdvertOptimisation optimisation, IAdvertOptimiser optimiser)
    {
        (_optimisation, _optimiser) = (optimisation, optimiser);
        // HasTestUnits also reports an event, so it stands behind the flag: with the flag off
        // nothing is checked or reported.
        _isTest = _config.bidfloor_test_flow_enabled && HasTestUnits();
    }

    public UnitFlow Choose(FullscreenAdverts adverts)
    {
        var ids = AdvertIds.Current;
        return adverts.Format == TVAdFormat.Interstitial
            ? Choose(adverts, ids.Interstitial, ids.TestInterstitial, _config.bidfloor_int_enabled, _config.postbid_interstitial, "interstitial")
            : Choose(adverts, ids.Rewarded, ids.TestRewarded, _config.bidfloor_rw_enabled, _config.postbid_rewarded, "rewarded");
    }

    public void TellAboutDirectBids(IMediation mediation)
    {
        if (_withoutDirectBids.Count > 0)
            mediation.Set("disable_b2b_ad_unit_ids", string.Join(',', _withoutDirectBids.Distinct()));
    }

    private UnitFlow Choose(FullscreenAdverts adverts, UnitIds ids, UnitIds testIds, bool usesLadder, PostbidAdunitsConfig? chain, string name)
    {
        if (_optimisation.TracksOf(adverts.Format) is { } tracks)
        {
            _withoutDirectBids.AddRange([tracks.Track1, tracks.Track2]);
            return new DualTrackFlow(adverts, _optimiser, tracks);
        }

        // Null from Create means that no chain is to be used, and the ladder gets its turn.
        if (PostBidAdUnitManager.Create(chain, ids, $"postbid_{name}") is { } units)
        {
            LeaveRetriesToUs(adverts.Mediation, units.Units.Select(static unit => unit.Id));
            return new PostBidFlow(adverts, units);
        }

        string[] ladder = _isTest ? testIds.Ladder : ids.Ladder;
        // One id that is not empty is enough. The units are noted and lose their automatic retries
        // even if usesLadder is false; the format then goes on to the single unit below.
        if (_config.bidfloor_enabled && ladder.Any(static id => id.Length > 0))
        {
            _withoutDirectBids.AddRange(ladder);
            LeaveRetriesToUs(adverts.Mediation, ladder);
            if (usesLadder)
                return new UnitLadder(adverts, ladder);
        }

        string? named = RemoteConfig.Get($"tv_custom_{name}_ad_unit_id_android");
        return new UnitLadder(adverts, string.IsNullOrEmpty(named) ? ids.Plain : named);
    }

    private static void LeaveRetriesToUs(IMediation mediation, IEnumerable<string> units)
    {
        // UnitFlow.LoadFailed already plans a retry by itself, and a second one by the mediation
        // would run beside it.
        foreach (string unit in units)
            mediation.Set("disable_auto_retries", "true", unit);
    }

    /// All six, or none is used.
    private static bool HasTestUnits()
    {
        var ids = AdvertIds.Current;
        string[] names = ["High", "Mid", "Normal"];
        // Zip pairs names and ids by position, so Ladder has to run from high to normal. An empty
        // second interstitial id is reported as TestInterstitialMidAdUnitAndroid.
        string[] missing =
        [
            .. names.Zip(ids.TestInterstitial.Ladder).Where(static unit => unit.Second.Length == 0).Select(static unit => $"TestInterstitial{unit.First}AdUnitAndroid"),
            .. names.Zip(ids.TestRewarded.Ladder).Where(static unit => unit.Second.Length == 0).Select(static unit => $"TestRewarded{unit.First}AdUnitAndroid"),
        ];
        if (missing.Length == 0)
            Rarodo.Event("bidfloor_test_flow_enabled", -1);
        else
            Rarodo.Event("bidfloor_test_flow_disabled", -1, Params.New().Set("missing_ids", string.Join(',', missing)));

        return missing.Length == 0;
    }
}

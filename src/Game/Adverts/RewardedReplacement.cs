using System.Diagnostics.CodeAnalysis;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// An interstitial may be shown to whoever asked for a rewarded advert: because it pays clearly more, or because there is
/// no other. The player is rewarded all the same.
internal sealed class RewardedReplacement(TVAdvertisementManager manager)
{
    private const string Tag = "RW-REPLACEMENT";

    /// Outlives the showing, until another interstitial is shown.
    private Impression? _impression;
    private bool _isGuardReported;
    private double _rewardedSeenAt = Time.UnscaledNow;

    /// It was asked to show and has not ended.
    public bool IsUnderWay { get; private set; }

    public bool IsReady => _impression is { } impression && manager.Interstitials.IsReady(impression.Unit);

    /// Nobody would get a rewarded advert, but this.
    public bool IsAnyForNothing => PaysForNothing && RewardedUnit == null && InterstitialUnit is { } unit && PassesGuard(unit);

    private static bool PaysMore => RemoteConfig.GetBool("vosk_rewarded_replacement_enabled", false);

    private static bool PaysForNothing => RemoteConfig.GetBool("vosk_rewarded_replacement_no_fill_enabled", false);

    private string? RewardedUnit => manager.Rewarded.Flow is DualTrackFlow ? null : manager.Rewarded.Flow.ReadyUnit;

    private string? InterstitialUnit => manager.Interstitials.Flow is DualTrackFlow ? null : manager.Interstitials.Flow.ReadyUnit;

    public bool Serves(string unit) => IsUnderWay && Concerns(unit);

    /// Also what is told late about it.
    [MemberNotNullWhen(true, nameof(_impression))]
    public bool Concerns(string unit) => _impression?.Unit == unit;

    /// The unit that should be shown instead of a rewarded one.
    public string? Choose() => (PaysMore || PaysForNothing) && InterstitialUnit is { } unit && IsEligible(unit) ? unit : null;

    public void Begin(string unit)
    {
        _impression = new(unit, RewardedUnit == null ? "no_fill" : "ecpm", [.. manager.Rewarded.DescribePlacement()]);
        IsUnderWay = true;
        RarodoLog.Log(Tag, $"An interstitial is shown instead, unit: {unit}");
        manager.Rewarded.AskedAt = Platform.Current.Clock.GetUtcNow();
        manager.Interstitials.ShowUnit(unit);
    }

    /// When the first one can't be shown.
    public bool MoveTo(string unit)
    {
        if (!IsEligible(unit))
            return false;

        _impression = _impression! with { Unit = unit };
        return true;
    }

    public void End() => IsUnderWay = false;

    public void Forget()
    {
        IsUnderWay = false;
        _impression = null;
    }

    public void OnRewardedLoaded()
    {
        _isGuardReported = false;
        OnRewardedSeen();
    }

    public void OnRewardedSeen() => _rewardedSeenAt = Time.UnscaledNow;

    public void Describe(Ilrd record, string unit)
    {
        if (Concerns(unit))
            (record.IsRewardedReplacement, record.ReplacementReason) = (true, _impression.Reason);
    }

    /// For whoever pays; null when this unit replaces nothing.
    public IEnumerable<KeyValuePair<string, string>>? Describe(string unit) =>
        Concerns(unit) ? [new("is_rewarded_replacement", "true"), new("replacement_reason", _impression.Reason), .. _impression.Placement] : null;

    private bool IsEligible(string unit)
    {
        if (RewardedUnit is not { } rewarded)
            return PaysForNothing && PassesGuard(unit);

        double times = RemoteConfig.GetDouble("vosk_rewarded_replacement_ecpm_multiplier", 1);
        return PaysMore
            && manager.LoadedEcpm.GetValueOrDefault(rewarded) is > 0 and var rewardedEcpm
            && manager.LoadedEcpm.GetValueOrDefault(unit) is > 0 and var ecpm
            && ecpm > times * rewardedEcpm;
    }

    /// A cheap one would only keep the player from waiting for a rewarded advert, but nobody waits for ever.
    private bool PassesGuard(string unit)
    {
        double times = RemoteConfig.GetDouble("vosk_rewarded_replacement_no_fill_ecpm_multiplier", 0);
        int patience = RemoteConfig.GetInt("vosk_rewarded_replacement_no_fill_timeout_seconds", 60);
        double drought = Time.UnscaledNow - _rewardedSeenAt, average = manager.Recent.RewardedAverage;
        double ecpm = manager.LoadedEcpm.GetValueOrDefault(unit);
        if (times <= 0 || (patience > 0 && drought >= patience) || !RecentEcpms.IsValid(ecpm) || average <= 0 || ecpm > times * average)
        {
            _isGuardReported = false;
            return true;
        }

        if (!_isGuardReported)
        {
            _isGuardReported = true;
            Rarodo.Event("rw_replacement_no_fill_guard_blocked", -1, Params.New()
                .Set("ad_unit_id", unit)
                .Set("inter_ecpm", ecpm)
                .Set("recent_rw_ecpm_avg", average)
                .Set("guard_multiplier", times)
                .Set("drought_seconds", (int)drought));
        }

        return false;
    }

    private sealed record Impression(string Unit, string Reason, KeyValuePair<string, string>[] Placement);
}

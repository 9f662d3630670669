using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Whether an optimiser chooses the units in this run. It has some seconds to answer, and the player may have refused it.
internal sealed class AdvertOptimisation(IAdvertOptimiser optimiser)
{
    private readonly OptimiserConfig _config = OptimiserConfig.Load();
    private string _status = "";
    private bool _hasAnswered;

    public bool IsOn => _status == "optimized_group";

    /// The two units it chooses from, if it serves the format.
    public OptimiserConfig.Tracks? TracksOf(TVAdFormat format) => IsOn ? _config.Of(format) : null;

    /// Comes back when it is known who chooses the units.
    public async Task Begin(bool isAllowed)
    {
        if (!_config.IsEligible)
            return;

        if (!isAllowed)
        {
            _status = "consent_deny";
            return;
        }

        bool isLeftAlone = false;
        optimiser.HasConsent = true;
        optimiser.Start(_config.AppId, skips => (_hasAnswered, isLeftAlone) = (true, skips));
        bool isInTime = await Wait.Until(() => _hasAnswered, RemoteConfig.GetFloat("nefta_init_timeout_seconds", 5));
        _status = !isInTime ? "timeout" : isLeftAlone ? "control_group" : "optimized_group";
        foreach (var format in new[] { TVAdFormat.Interstitial, TVAdFormat.RewardedAd })
        {
            if (TracksOf(format) is { } tracks)
                optimiser.UseTracks(format, tracks.Track1, tracks.Track2);
        }
    }

    public void SetConsent(bool isAllowed)
    {
        if (_config.IsEligible)
            optimiser.HasConsent = isAllowed;
    }

    public void ReportGroup()
    {
        if (!_config.IsEligible)
            return;

        Rarodo.Event("nefta_group_resolved", -1, Params.New()
            .SetSecret("nuid", _hasAnswered ? optimiser.UserId : "")
            .Set("skip_optimization", IsOn ? 0 : 1)
            .Set("status", _status));
    }
}

/*
 * Alternates between two units for a format. Load takes the unit at the front, swaps the pair and
 * asks the mediation. News of these units comes back through Hear and is passed on, except that a
 * failed load is held back and leads to a load of the next unit after a pause. UseTracks must have
 * run for a format before Load, ReadyUnit or Show, which look up the pair without a check.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Asks the two units in turn until one has an advert.
public sealed class LocalOptimiser : IAdvertOptimiser
{
    private const float Pause = 2;

    private readonly IMediation _mediation;
    private readonly Dictionary<TVAdFormat, string[]> _tracks = [];

    public LocalOptimiser(IMediation mediation)
    {
        _mediation = mediation;
        mediation.News += Hear;
    }

    public event Action<AdvertNews>? News;

    public string UserId => RarodoCore.Instance?.userId ?? "";

    public bool HasConsent { private get; set; }

    public void Start(string appId, Action<bool> onReady) => Answer(onReady).Forget();

    public void UseTracks(TVAdFormat format, string track1, string track2) => _tracks[format] = [track1, track2];

    public void Load(TVAdFormat format)
    {
        string unit = _tracks[format][0];
        // With [A, B] this call loads A and leaves [B, A], so the next one, from outside or from
        // LoadAgain, loads B.
        Array.Reverse(_tracks[format]);
        News?.Invoke(new AdvertNews(format, AdvertStep.Requested, unit));
        _mediation.Load(format, unit);
    }

    public string? ReadyUnit(TVAdFormat format) => Array.Find(_tracks[format], unit => _mediation.IsReady(format, unit));

    public void Show(TVAdFormat format)
    {
        if (ReadyUnit(format) is { } unit)
            _mediation.Show(format, unit);
    }

    private static async Task Answer(Action<bool> onReady)
    {
        var behaviour = AdvertSettings.Current;
        // With a negative delay onReady is not called at all.
        if (behaviour.OptimiserSeconds < 0)
            return;

        await Wait.RealSeconds(behaviour.OptimiserSeconds);
        onReady(behaviour.SkipsOptimiser);
    }

    private void Hear(AdvertNews news)
    {
        if (!_tracks.TryGetValue(news.Format, out string[]? tracks) || !tracks.Contains(news.Unit))
            return;

        if (news.Step == AdvertStep.LoadFailed)
            LoadAgain(news.Format).Forget();
        else
            News?.Invoke(news);
    }

    private async Task LoadAgain(TVAdFormat format)
    {
        await Wait.RealSeconds(Pause);
        Load(format);
    }
}

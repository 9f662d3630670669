/*
 * Leaves the choice of unit to the optimiser: loading and showing pass on only the format, so the
 * unit given as argument has no effect there.
 */
namespace Scurry.Game.Adverts;

/// The optimiser asks one of two units, whichever it likes better.
internal sealed class DualTrackFlow(FullscreenAdverts adverts, IAdvertOptimiser optimiser, OptimiserConfig.Tracks tracks) : UnitFlow(adverts)
{
    public override string? ReadyUnit => optimiser.ReadyUnit(Adverts.Format);

    public bool Has(string unit) => tracks.NameOf(unit) != null;

    /// <summary>
    /// The unit named here does not bind the optimiser, since Load passes on the format alone.
    /// </summary>
    public override void Begin() => Adverts.Request(tracks.Track1);

    public override bool BeginsCycle(string unit) => true;

    public override void Load(string unit) => optimiser.Load(Adverts.Format);

    public override void Show(string unit) => optimiser.Show(Adverts.Format);

    /// <summary>
    /// None tells RewardedAdverts that no other unit takes over, so it answers whoever waits with a
    /// failure.
    /// </summary>
    public override Fallback DisplayFailed(string unit, Func<string, bool> isWelcome) => Fallback.None;

    public override void Hidden(string unit)
    {
    }

    public override void Ended() => Begin();

    public override void Describe(Ilrd record, AdvertStep step) => record.AdUnitName = tracks.NameOf(record.AdUnitId ?? "");
}

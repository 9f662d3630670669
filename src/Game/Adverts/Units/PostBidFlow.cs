/*
 * Keeps a row of units supplied with adverts, each asked to beat the price of the one before. A
 * loaded advert leads on to the next unit; a failure asks the same unit again until the chain says
 * its chance is over, and then goes back one. Showing or hiding an advert moves the place where
 * the next round starts. When an advert can't be shown, an earlier one takes its place, or a
 * missing one is awaited and shown on arrival.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Climbs a chain of units: whoever found an advert is followed by the next, who has to find a dearer one.
internal sealed class PostBidFlow(FullscreenAdverts adverts, PostBidAdUnitManager chain) : UnitFlow(adverts)
{
    /// It is shown as soon as it has an advert, for one that could not be shown.
    private string? _awaited;

    public override string? ReadyUnit => chain.Units.LastOrDefault(unit => Adverts.IsReady(unit.Id))?.Id;

    public override void Begin() => Adverts.Request(chain.First.Id);

    public override bool BeginsCycle(string unit) => unit == chain.Units[0].Id;

    public override void Load(string id)
    {
        // If the unit before last paid 2 and the multiplier is 1.5, the network is told "3.00"
        // before the request goes out. The first unit has none before it, so no floor.
        if (chain.GetUnit(id) is { } unit && chain.GetFloorPrice(unit) is { } floor)
        {
            unit.LastLoadMultiplier = unit.Floor.Value;
            Adverts.Mediation.Set(PostBidAdUnitManager.FloorKey, floor, id);
        }

        base.Load(id);
    }

    public override void Loaded(AdInfo ad)
    {
        bool isAwaited = ad.Unit == _awaited;
        if (isAwaited)
            ShowAwaited(ad.Unit);

        if (chain.GetUnit(ad.Unit) is not { } unit)
            return;

        // Has to come before the next request, whose floor is reckoned from this price.
        chain.UpdateLastEcpm(unit, ad.Ecpm);
        // The climb goes on from Hidden, once this advert is closed.
        if (isAwaited)
            return;

        if (chain.GetNextUnit(unit) is { } next && !chain.IsDisabled(next))
            Adverts.Request(next.Id);
        else
            chain.ResetCycle();
    }

    public override void Retry(string id)
    {
        // Asking also counts a retry or lowers the floor, so it must happen just once per failure.
        if (chain.GetUnit(id) is not { } unit || chain.HasRetryAttemptsLeft(unit))
        {
            Adverts.Request(id);
            return;
        }

        // The first one never gives up, so there is one before this.
        string previous = chain.GetPreviousUnit(unit)!.Id;
        chain.GiveUp(unit);
        RarodoLog.Log(PostBidAdUnitManager.Tag, $"Retry failed for unit[{unit.Index}]. Back to unit[{unit.Index - 1}]");
        if (!Adverts.IsReady(previous))
        {
            // Whoever was waiting for this unit now waits for the one before it.
            _awaited = _awaited == null ? null : previous;
            Adverts.Request(previous);
        }
        else if (_awaited != null)
        {
            ShowAwaited(previous);
        }

        chain.ResetCycle();
    }

    public override void Displayed(string unit) => chain.SetCycleStartUnit(unit);

    public override Fallback DisplayFailed(string id, Func<string, bool> isWelcome)
    {
        // An unknown id counts as 0, which leaves no earlier unit to try.
        int failed = chain.GetUnit(id)?.Index ?? 0;
        var other = chain.Units.Take(failed).LastOrDefault(unit => Adverts.IsReady(unit.Id));
        if (other != null && isWelcome(other.Id))
        {
            Adverts.ShowUnit(other.Id);
            return Fallback.Shown;
        }

        if (chain.Units.FirstOrDefault(unit => !Adverts.IsReady(unit.Id)) is { } missing)
        {
            _awaited = missing.Id;
            Adverts.Request(missing.Id);
            return Fallback.Awaited;
        }

        Adverts.RetryLater(id).Forget();
        return Fallback.None;
    }

    public override void Hidden(string unit)
    {
        chain.SetCycleStartUnit(unit);
        if (chain.Units.Skip(chain.First.Index).FirstOrDefault(other => !Adverts.IsReady(other.Id)) is { } next)
            Adverts.Request(next.Id);
    }

    public override void Describe(Ilrd record, AdvertStep step)
    {
        if (chain.GetUnit(record.AdUnitId ?? "") is not { } unit)
            return;

        record.AdUnitName = unit.Name;
        if (unit.Floor.Moves)
        {
            // Loading raised the multiplier after the request, so a shown advert reports the one
            // it was asked with.
            record.FloorMultiplier = step == AdvertStep.Displayed && unit.LastLoadMultiplier > 0 ? unit.LastLoadMultiplier : unit.Floor.Value;
            if (step != AdvertStep.Displayed && chain.GetPreviousUnit(unit) is { LastEcpm: > 0 } previous)
                (record.PreviousEcpm, record.FloorEcpm) = (previous.LastEcpm, previous.LastEcpm * record.FloorMultiplier);
        }

        // Adds the round that is failing now to those GiveUp has counted.
        if (step == AdvertStep.LoadFailed)
            (record.ConsecutiveFailCycles, record.MaxConsecutiveFailCycles) = (unit.ConsecutiveFailCycles + 1, unit.MaxConsecutiveFailCycles);
    }

    public void ForgetAwaited() => _awaited = null;

    private void ShowAwaited(string unit)
    {
        // Cleared first, or a new wait begun while showing would be wiped out.
        _awaited = null;
        Adverts.ShowUnit(unit);
    }
}

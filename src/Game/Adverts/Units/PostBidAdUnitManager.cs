using System.Globalization;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Units in a row, each of which has to pay more than the one before. The first one takes anything.
internal sealed class PostBidAdUnitManager
{
    public const string Tag = "POSTBID";

    private readonly PostbidAdunitsConfig _config;
    private int _cycleStart;

    private PostBidAdUnitManager(PostbidAdunitsConfig config, List<PostBidAdUnitState> units) => (_config, Units) = (config, units);

    /// The setting that tells the network how much a unit has to pay.
    public static string FloorKey => RemoteConfig.Get("max_price_floor_extra_param_key", "jC7Fp")!;

    public IReadOnlyList<PostBidAdUnitState> Units { get; }

    /// Where the next round begins: at the unit that served last.
    public PostBidAdUnitState First => Units[_cycleStart];

    /// Null when there is no chain. Its key is postbid_interstitial, for one.
    public static PostBidAdUnitManager? Create(PostbidAdunitsConfig? config, UnitIds ids, string key)
    {
        if (config is not { enabled: true })
            return null;

        (PostbidAdunitConfig? Slot, string Id, char Letter)[] slots = [(config.adunit_a, ids.High, 'a'), (config.adunit_b, ids.Mid, 'b'), (config.adunit_c, ids.Normal, 'c')];
        List<PostBidAdUnitState> units = [.. slots
            .Where(static entry => entry.Slot is { enabled: true } && !string.IsNullOrEmpty(entry.Id))
            .OrderBy(static entry => entry.Slot!.order)
            .Select((entry, index) => CreateUnit(config, entry.Slot!, index, entry.Id, $"{key}_adunit_{entry.Letter}"))];
        if (units.Count == 0)
            return null;

        RarodoLog.Log(Tag, $"Floor units: {string.Join(", ", units.Select(static unit => $"[{unit.Index}]{unit.Id}(mult={unit.Floor.Value.ToString(CultureInfo.InvariantCulture)})"))}");
        return new PostBidAdUnitManager(config, units);
    }

    public PostBidAdUnitState? GetUnit(string id) => Units.FirstOrDefault(unit => unit.Id == id);

    public PostBidAdUnitState? GetNextUnit(PostBidAdUnitState unit) => Units.ElementAtOrDefault(unit.Index + 1);

    public PostBidAdUnitState? GetPreviousUnit(PostBidAdUnitState unit) => unit.Index == 0 ? null : Units[unit.Index - 1];

    /// How much it has to pay: none when that is unknown, or anything is welcome.
    public string? GetFloorPrice(PostBidAdUnitState unit)
    {
        double price = unit.Floor.Value * (GetPreviousUnit(unit)?.LastEcpm ?? 0);
        return price > 0 ? price.ToString("0.00", CultureInfo.InvariantCulture) : null;
    }

    public void UpdateLastEcpm(PostBidAdUnitState unit, double ecpm)
    {
        if (ecpm <= 0 || !double.IsFinite(ecpm))
            return;

        unit.LastEcpm = ecpm;
        unit.RetryAttempts = unit.ConsecutiveFailCycles = 0;
        unit.Floor.StepUp();
    }

    /// Asked once after each failure. False: it has had its chance in this round.
    public bool HasRetryAttemptsLeft(PostBidAdUnitState unit)
    {
        if (unit.Index == 0)
        {
            unit.RetryAttempts++;
            return true;
        }

        bool canSink = unit.Floor.Moves && unit.Floor.IsAboveLeast;
        if ((!canSink || _config.mid_mult_retries) && unit.UseRetry())
            return true;

        if (!canSink)
            return false;

        unit.Floor.StepDown();
        if (_config.fail_apply_next_cycle)
            return false;

        unit.RetryAttempts = 0;
        return true;
    }

    public bool IsDisabled(PostBidAdUnitState unit) => CountsFailCycles(unit) && unit.ConsecutiveFailCycles >= unit.MaxConsecutiveFailCycles;

    /// It found nothing in this round.
    public void GiveUp(PostBidAdUnitState unit)
    {
        unit.RetryAttempts = 0;
        if (CountsFailCycles(unit))
            unit.ConsecutiveFailCycles++;
    }

    public void SetCycleStartUnit(string id) => _cycleStart = GetUnit(id)?.Index ?? _cycleStart;

    public void ResetCycle()
    {
        foreach (var unit in Units)
            unit.RetryAttempts = 0;
    }

    private static PostBidAdUnitState CreateUnit(PostbidAdunitsConfig config, PostbidAdunitConfig slot, int index, string id, string name)
    {
        string file = "postbid_dynamic_multiplier_" + name["postbid_".Length..].Replace("_adunit_", "_", StringComparison.Ordinal);
        int maxRetries = slot.max_retry < 0 ? PostBidAdUnitState.Unlimited : Math.Max(1, slot.max_retry);
        int maxFailCycles = !config.disable_unit_after_consecutive_fail_cycles ? 0
            : index == 0 ? PostBidAdUnitState.Unlimited
            : slot.max_consecutive_fail_cycles;
        var floor = new FloorMultiplier(slot, mayMove: index > 0, config.persist_dynamic_multiplier ? file : null);
        return new PostBidAdUnitState(index, id, name, floor, maxRetries, maxFailCycles);
    }

    private bool CountsFailCycles(PostBidAdUnitState unit) =>
        _config.disable_unit_after_consecutive_fail_cycles && unit is { Index: > 0, MaxConsecutiveFailCycles: >= 0 };
}

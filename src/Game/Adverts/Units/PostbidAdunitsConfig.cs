namespace Scurry.Game.Adverts;

#pragma warning disable IDE1006 // The names are those of the server's answer.

/// A chain of units, each of which has to pay more than the one before.
public sealed class PostbidAdunitsConfig
{
    public bool enabled;

    /// A unit that failed too often is not asked any more.
    public bool disable_unit_after_consecutive_fail_cycles;

    public bool persist_dynamic_multiplier;

    /// A failure makes the next round cheaper, not this one.
    public bool fail_apply_next_cycle;

    /// Also a unit whose price could still sink is asked several times at that price.
    public bool mid_mult_retries;

    public PostbidAdunitConfig? adunit_a;
    public PostbidAdunitConfig? adunit_b;
    public PostbidAdunitConfig? adunit_c;
}

public sealed class PostbidAdunitConfig
{
    public bool enabled;

    /// How much more than the unit before it has to pay.
    public double multiplier;

    /// Below 0: without end.
    public int max_retry;

    /// Below 0: never too often.
    public int max_consecutive_fail_cycles;

    public int order;
    public double min_multiplier;
    public double max_multiplier;
    public double step_up;
    public double step_down;
}

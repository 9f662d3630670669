namespace Scurry.Game.Adverts;

/// From the dearest unit down to the cheapest, each after the one before. It may be a single one.
internal sealed class UnitLadder(FullscreenAdverts adverts, params string[] units) : UnitFlow(adverts)
{
    public override string? ReadyUnit => Array.Find(units, Adverts.IsReady);

    public override string? LastResort => units.Length > 1 ? units[^1] : null;

    public override void Begin() => Adverts.Request(units[0]);

    /// A single unit has no rounds.
    public override bool BeginsCycle(string unit) => units.Length > 1 && unit == units[0];

    public override void Loaded(AdInfo ad)
    {
        int next = Array.IndexOf(units, ad.Unit) + 1;
        if (next < units.Length)
            Adverts.Request(units[next]);
    }

    public override void Retry(string unit) => Adverts.Request(units[(Array.IndexOf(units, unit) + 1) % units.Length]);

    public override Fallback DisplayFailed(string unit, Func<string, bool> isWelcome)
    {
        Adverts.Request(unit == units[0] && units.Length > 1 ? units[1] : units[0]);
        return Fallback.None;
    }

    public override void Hidden(string unit) => Adverts.Request(units[0]);
}

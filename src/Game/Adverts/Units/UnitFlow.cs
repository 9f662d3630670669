using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// What happens after an advert could not be shown.
internal enum Fallback
{
    None,

    /// Another one is shown as soon as it is found.
    Awaited,

    /// Another one is being shown.
    Shown,
}

/// Which units a format asks for adverts, and in what order. Whatever happens, it asks for the next one.
internal abstract class UnitFlow(FullscreenAdverts adverts)
{
    /// The one to show, if any holds an advert.
    public abstract string? ReadyUnit { get; }

    /// Worth a try when none is known to hold one.
    public virtual string? LastResort => null;

    protected FullscreenAdverts Adverts => adverts;

    public abstract void Begin();

    public abstract bool BeginsCycle(string unit);

    public virtual void Load(string unit) => adverts.LoadUnit(unit);

    public virtual void Show(string unit) => adverts.Mediation.Show(adverts.Format, unit);

    public virtual void Loaded(AdInfo ad)
    {
    }

    public virtual void LoadFailed(string unit) => adverts.RetryLater(unit).Forget();

    /// It failed, and some time has passed.
    public virtual void Retry(string unit)
    {
    }

    public virtual void Displayed(string unit)
    {
    }

    /// Somebody may have reasons to refuse the unit that would take its place.
    public abstract Fallback DisplayFailed(string unit, Func<string, bool> isWelcome);

    public abstract void Hidden(string unit);

    /// Everything about an advert that was shown, or not, has been told.
    public virtual void Ended()
    {
    }

    public virtual void Describe(Ilrd record, AdvertStep step)
    {
    }
}

using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// People who only go together.
public class StickmanGroup : Component
{
    private readonly List<Stickman> _stickmen = [];

    public int Id => Object.Id;

    public IReadOnlyList<Stickman> Stickmen => _stickmen;

    public int GroupSize => _stickmen.Count;

    /// Others may walk through the group while it waits to be taken along.
    public virtual bool IsWaitingForSelection => false;

    public void Add(Stickman stickman)
    {
        _stickmen.Add(stickman);
        stickman.Group = this;
        Attach(stickman);
    }

    /// A move took people of this group, along these paths.
    public virtual void OnGroupSelected(Portal portal, IGroupSelectionProvider provider, IReadOnlyList<IReadOnlyList<Vector3>> paths)
    {
    }

    public virtual void OnSelectionFailed()
    {
    }

    public virtual void OnStickmanPickedByUfo(Stickman stickman)
    {
    }
}

using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// People who only go together.
public class StickmanGroup : LevelPart
{
    /// Of its four cells, seen from where the group itself is.
    protected static readonly Vector3 Middle = new(0, 0, -1);

    private static readonly Vector2Int[] _places = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    private readonly List<Stickman> _stickmen = [];

    public int Id => Object.Id;

    public IReadOnlyList<Stickman> Stickmen => _stickmen;

    public int GroupSize => _stickmen.Count;

    /// Everybody is gone from the board.
    public bool HasLeft => _stickmen.TrueForAll(static stickman => stickman.HasLeft);

    /// Others may walk through the group while it waits to be taken along.
    public virtual bool IsWaitingForSelection => false;

    /// Four ordinary people of one colour.
    public static StickmanGroup Of(ColorType color)
    {
        var group = new StickmanGroup();
        group.AddFour(() => new SimpleStickman(color));
        return group;
    }

    public void AddFour(Func<Stickman> make)
    {
        foreach (var _ in _places)
            Add(make());
    }

    /// Two by two from this cell on. They do not take the cells yet: TakePlace does.
    public void StandAt(Vector2Int anchor)
    {
        Position = Grid.GridToWorld(anchor) + new Vector3(0.5f, 0, 0.5f);
        for (int i = 0; i < _stickmen.Count; i++)
        {
            _stickmen[i].GridPosition = anchor + _places[i];
            _stickmen[i].Position = Grid.GridToWorld(_stickmen[i].GridPosition);
        }
    }

    public override void TakePlace()
    {
        foreach (var stickman in _stickmen)
            stickman.TakePlace();
    }

    /// They have their places already, and are seen to come there from so far away.
    public void ComeFrom(Vector3 away, float seconds)
    {
        foreach (var stickman in _stickmen)
        {
            var place = stickman.Position;
            stickman.Position += away;
            Tween.Move(stickman, place, seconds);
        }
    }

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

    /// Somebody is lifted off the board, by the UFO or to make way.
    public virtual void OnStickmanPickedByUfo(Stickman stickman)
    {
    }
}

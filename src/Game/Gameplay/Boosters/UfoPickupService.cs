using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Lifts a patch of people of one colour off the board, whole groups at a time, and drops them into their targets.
public sealed class UfoPickupService(GameplayController game)
{
    private const float PullSpeed = 8;
    private const float PulledScale = 0.5f;
    private const float TargetHeight = 6;

    /// Lower there, or it would vanish behind the level's name.
    private const float DropHeight = 2;

    private Ufo? _activeUfo;

    /// From the moment it is called until it has left.
    public bool IsBusy => _activeUfo is { Exists: true };

    /// False when nobody around the tapped one can be taken.
    public bool PickupStickmen(Stickman clicked, Action onComplete)
    {
        var picked = FindAdjacentStickmen(clicked);
        if (picked.Count == 0)
            return false;

        _activeUfo = new Ufo();
        _activeUfo.Object.Parent = game.Object;
        picked.ForEach(game.BoardPickup.DetachFromBoard);

        Carry(_activeUfo, picked, onComplete).Forget();
        return true;
    }

    /// Everybody of the tapped one's colour who stands side by side with it, with their groups.
    internal List<Stickman> FindAdjacentStickmen(Stickman clicked)
    {
        var color = clicked.ColorProperty.GetColor();
        var context = new UfoContext(clicked, null);
        var groups = new List<StickmanGroup>();
        var seen = new HashSet<Vector2Int> { clicked.GridPosition };
        var next = new Queue<Vector2Int>(seen);
        while (next.TryDequeue(out var cell))
        {
            if (game.Grid.GetItemAt(cell) is not Stickman { Group: { } group } stickman
                || !stickman.ColorProperty.IsColor(color)
                || !stickman.CanBePickedByUfo(context))
                continue;

            if (!groups.Contains(group))
                groups.Add(group);

            foreach (var neighbour in game.Grid.GetNeighbors(cell))
            {
                if (seen.Add(neighbour.GridPosition))
                    next.Enqueue(neighbour.GridPosition);
            }
        }

        return [.. groups.SelectMany(static group => group.Stickmen)];
    }

    private async Task Carry(Ufo ufo, List<Stickman> picked, Action onComplete)
    {
        var middle = picked.Aggregate(Vector3.Zero, static (sum, stickman) => sum + stickman.Position) / picked.Count;
        await ufo.FlyIn(middle + new Vector3(0, TargetHeight, 0));

        ufo.IsRayActive = true;
        await Wait.Seconds(picked.Max(stickman => Pull(stickman, ufo)), ufo.Lifetime);
        ufo.IsRayActive = false;
        GameEvents.OnUfoPickupAnimationCompleted.Raise();
        GameEvents.OnPeopleLeft.Raise();

        await ufo.FlyOn(game.TargetSystem.GetAreaCenter(row: 0) with { Y = DropHeight });
        var dropped = new TaskCompletionSource();
        game.TargetingService.DropStickmenFromUfo(picked, dropped.SetResult);
        await dropped.Task;

        await ufo.FlyAway();
        onComplete();
    }

    /// How long it takes.
    private static float Pull(Stickman stickman, Ufo ufo)
    {
        stickman.Show(Pose.Fall);
        stickman.Object.MoveTo(ufo);
        float seconds = stickman.LocalPosition.Length() / PullSpeed;
        Tween.MoveLocal(stickman, Vector3.Zero, seconds, Ease.InQuad);
        Tween.Scale(stickman, PulledScale, seconds, Ease.InQuad);
        return seconds;
    }
}

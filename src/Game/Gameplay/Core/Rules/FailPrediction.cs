using System.Runtime.InteropServices;

namespace Scurry.Game.Gameplay;

/// Plays a move ahead in the head: who of those walking now will find neither target nor slot?
public sealed class FailPrediction(ILevelStateQuery levelState, TargetSystem targetSystem, SlotSystem slotSystem)
{
    private readonly record struct Seats(int Free, ColorType Color);

    private readonly Dictionary<Target, int> _promised = [];
    private readonly Dictionary<Slot, Seats> _seats = [];
    private int _rainbowLeft;

    /// People of earlier moves still need a place.
    public bool IsAnybodyComing => levelState.AllStickmen.Any(IsComing);

    /// Gives those of the new move that will die. The ones already on their way take their places first.
    public List<Stickman> FindDoomed(IReadOnlyList<StickmanPathResult> move)
    {
        _seats.Clear();
        _rainbowLeft = slotSystem.FindRainbowSlot()?.RainbowRemaining ?? 0;
        foreach (var stickman in levelState.AllStickmen.Where(IsComing))
            FindPlace(stickman);

        var doomed = new List<Stickman>();
        foreach (var result in move)
        {
            if (!FindPlace(result.Stickman))
                doomed.Add(result.Stickman);
        }

        foreach (var (target, count) in _promised)
            target.AddReservation(-count);

        _promised.Clear();
        return doomed;
    }

    private static bool IsComing(Stickman stickman) =>
        stickman.State is StickmanState.GoingToHole or StickmanState.AwaitingTargeting or StickmanState.AwaitingGroup && !HasPlace(stickman);

    /// Waits above its box for its turn to drop in, and is counted there already.
    private static bool HasPlace(Stickman stickman) => stickman.Object.Parent?.Get<Target>() != null;

    private bool FindPlace(Stickman stickman)
    {
        if (FindTarget(stickman) is { } target)
        {
            target.AddReservation(1);
            CollectionsMarshal.GetValueRefOrAddDefault(_promised, target, out _)++;
            return true;
        }

        if (_rainbowLeft > 0)
        {
            _rainbowLeft--;
            return true;
        }

        return TakeSeat(stickman.ColorProperty.GetColor());
    }

    private Target? FindTarget(Stickman stickman)
    {
        Target? best = null;
        foreach (var column in targetSystem.Columns)
        {
            if (FindTarget(column, stickman) is { } target && target.ComesBefore(best))
                best = target;
        }

        return best;
    }

    /// Usually only the front one counts, unless it will be full and another of its colour follows.
    private static Target? FindTarget(IReadOnlyList<Target> column, Stickman stickman)
    {
        for (int i = 0; i < column.Count; i++)
        {
            var target = column[i];
            bool willBeFull = target.IsAnticipatedFull;
            bool hasNext = i + 1 < column.Count;
            if (willBeFull && hasNext && column[i + 1].GetColor() == target.GetColor())
                continue;

            if (!willBeFull)
                return target.CanAccept(stickman) ? target : null;

            if (!stickman.BypassFrontRowCheck)
                return null;
        }

        return null;
    }

    private bool TakeSeat(ColorType color)
    {
        Slot? chosen = null;
        for (int i = 0; i < slotSystem.SlotCount; i++)
        {
            if (slotSystem.GetSlot(i) is not { IsRainbowSlot: false } slot)
                continue;

            var seats = SeatsOf(slot);
            if (seats.Free <= 0)
                continue;

            if (seats.Color == color)
            {
                chosen = slot;
                break;
            }

            if (seats.Color == ColorType.None)
                chosen ??= slot;
        }

        if (chosen == null)
            return false;

        _seats[chosen] = new Seats(SeatsOf(chosen).Free - 1, color);
        return true;
    }

    private Seats SeatsOf(Slot slot) => _seats.TryGetValue(slot, out var seats)
        ? seats
        : new Seats(slot.Points.Count - slot.OccupiedCount, slot.Color.GetColor());
}

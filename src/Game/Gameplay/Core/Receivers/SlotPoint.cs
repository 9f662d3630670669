using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// One seat on a slot. It is taken from the moment somebody sets off for it.
public sealed class SlotPoint : Component
{
    public Stickman? OccupyingStickman { get; private set; }

    public bool IsOccupied => OccupyingStickman != null;

    public void SetOccupyingStickman(Stickman stickman) => OccupyingStickman = stickman;

    public void ClearOccupyingStickman() => OccupyingStickman = null;
}

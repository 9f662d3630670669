/*
 * Holds the slots by index and answers an index outside the row with null instead of throwing.
 */
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The row of slots between board and targets.
public sealed class SlotSystem : Component
{
    private readonly List<Slot> _slots = [];

    public int SlotCount => _slots.Count;

    public void Initialize(int gridWidth, int slotCount)
    {
    }

    public Slot? GetSlot(int index) => index >= 0 && index < _slots.Count ? _slots[index] : null;

    /// <summary>
    /// On null, TargetingService goes on to look for a slot of matching colour.
    /// </summary>
    public Slot? FindRainbowSlot() => null;
}

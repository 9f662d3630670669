using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The row of slots between the board and the targets.
public sealed class SlotSystem : Component
{
    /// Four slots with a margin.
    public const float FullWidth = 3 * SlotSpacing + SlotWidth + Margin;

    private const float SlotWidth = ReceiverShapes.TrayWidth;
    private const float SlotSpacing = 3.5f;
    private const float Margin = 1;
    private const float MoveSeconds = 0.5f;
    private const float DeathUfoHeight = 6.5f;

    private readonly List<Slot> _slots = [];

    public int SlotCount => _slots.Count;

    /// People who found no place fall out of it.
    public HoverUfo DeathUfo { get; } = new() { Colour = 0x6a5a9a };

    public bool IsDeathUfoActive => DeathUfo.IsShown;

    public void Initialize(int slotCount, LevelLayout layout)
    {
        LocalPosition = layout.Slots;
        LocalScale = new Vector3(layout.SlotScale);
        _slots.ForEach(static slot => slot.Object.Destroy());
        _slots.Clear();
        for (int i = 0; i < slotCount; i++)
            SpawnSlot();

        DeathUfo.HoverOver(Object, new Vector3(0, DeathUfoHeight, 0));
        Arrange(animated: false);
    }

    public Slot AddSlot()
    {
        var slot = SpawnSlot();
        slot.LocalPosition = new Vector3(_slots.Count * SlotSpacing / 2, 0, 0);
        slot.LocalScale = Vector3.Zero;
        GrowInTheLight().Forget();
        return slot;
    }

    public Slot? GetSlot(int index) => index >= 0 && index < _slots.Count ? _slots[index] : null;

    public Slot? GetFirstSlot() => GetSlot(0);

    /// One that holds the colour already, else the first empty one.
    public Slot? FindMatchingSlot(ColorType color)
    {
        Slot? fallback = null;
        foreach (var slot in _slots)
        {
            if (slot.IsRainbowSlot || !slot.HasEmptyPoint)
                continue;

            if (slot.Color.IsColor(color))
                return slot;

            if (slot.Color.IsEmpty())
                fallback ??= slot;
        }

        return fallback;
    }

    public Slot? FindRainbowSlot() => _slots.Find(static slot => slot.IsRainbowSlot && !slot.IsRainbowFull);

    public void SetDeathUfoActive(bool active) => DeathUfo.IsShown = active;

    /// A tour that had the player ask for it takes its shade away first.
    private async Task GrowInTheLight()
    {
        if (HighlightService.Current is { IsActive: true } shade)
            await Wait.Until(() => !shade.IsActive, Lifetime);

        Arrange(animated: true);
    }

    private Slot SpawnSlot()
    {
        var slot = new Slot();
        Attach(slot);
        slot.Initialize();
        _slots.Add(slot);
        return slot;
    }

    /// Centred under the targets. A row too wide for the screen closes up first and then shrinks as a whole.
    private void Arrange(bool animated)
    {
        int gaps = _slots.Count - 1;
        float usable = FullWidth - Margin;
        float full = SlotSpacing * gaps + SlotWidth;
        float scale = gaps < 1 || full <= usable ? 1 : usable / full;
        for (int i = 0; i < _slots.Count; i++)
        {
            float x = scale * SlotSpacing * (i - gaps / 2f);
            Place(_slots[i], new Vector3(x, 0, (scale - 1) * SlotWidth / 2), scale, animated);
        }
    }

    private static void Place(Slot slot, Vector3 position, float scale, bool animated)
    {
        if (!animated)
        {
            slot.LocalPosition = position;
            slot.LocalScale = new Vector3(scale);
            return;
        }

        Tween.StopAll(slot);
        Tween.MoveLocal(slot, position, MoveSeconds, Ease.OutBack);
        Tween.Scale(slot, scale, MoveSeconds, Ease.OutBack);
    }
}

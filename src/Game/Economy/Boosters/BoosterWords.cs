/*
 * Keeps the texts and picture names of boosters in one table. The popups take a record apart by
 * position, so the order of its parameters matters.
 */
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

/// How boosters are shown and explained, wherever they appear.
public sealed record BoosterWords(string Name, string Picture, string Help, string Prompt = "")
{
    private static readonly Dictionary<BoosterType, BoosterWords> _all = new()
    {
        [BoosterType.ExtraSlot] = new("Extra slot", "magic-wand", "One more slot for people who have to wait."),
        [BoosterType.Rainbow] = new("Rainbow hole", "rainbow", "Tap a hole: everybody with a free box runs in, whatever the colour.", "Tap a hole!"),
        [BoosterType.Ufo] = new("UFO", "ufo", "Tap somebody: the UFO takes everyone of that colour around them home.", "Tap somebody!"),
    };

    /// <summary>
    /// Throws for a type without an entry, so a new one needs its words above.
    /// </summary>
    public static BoosterWords Of(BoosterType type) => _all[type];
}

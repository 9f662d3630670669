/*
 * Turns a phrase such as "bomb r 8" into the data of one thing on the board. The first word picks
 * a maker from the table, and the maker takes the remaining words one after the other. Drawing
 * calls this for each thing it meets, sets the position itself, and later replaces the letters in
 * the references by ids.
 */
namespace Scurry.LevelForge;

/// What can stand at a letter of the drawing, and how a recipe says it. Colours are letters; the size is the drawn one.
internal static class Things
{
    /// <summary>
    /// The order of the properties is the order of the words, since an initializer runs from left
    /// to right: "layered r 3 b" is red inside with a count of 3, and blue outside. Swapping two
    /// properties changes what recipes mean. Holes use only the drawn width, and groups ignore the
    /// drawn size. A pin's body is two cells shorter than its longer side: three letters in a row
    /// are 6 cells, which leaves 4.
    /// </summary>
    private static readonly Dictionary<string, Func<Words, Vector2Int, LevelObjectData>> _kinds = new()
    {
        // Holes: "bomb r 8" goes off at the eighth move.
        ["hole"] = static (words, size) => new SimplePortalData { Size = size.X, Color = words.Colour() },
        ["two-colours"] = static (words, size) => new MultiColorPortalData { Size = size.X, FirstColor = words.Colour(), SecondColor = words.Colour() },
        ["icy-hole"] = static (words, size) => new FrozenPortalData { Size = size.X, Color = words.Colour(), IceCount = words.Number() },
        ["laser"] = static (words, size) => new LaserShieldPortalData { Size = size.X, Color = words.Colour() },
        ["lockdown"] = static (words, size) => new LockdownPortalData { Size = size.X, Color = words.Colour(), MovesToOpen = words.Number() },
        ["bomb"] = static (words, size) => new BombPortalData { Size = size.X, Color = words.Colour(), InitialCounter = words.Number() },
        ["closing"] = static (words, size) => new ClosedPortalData { Size = size.X, Color = words.Colour(), Count = words.Number() },
        ["duo"] = static (words, size) => new DuoPortalData { Size = size.X, PrimaryColor = words.Colour(), SecondaryColor = words.Colour(), MoveCount = words.Number() },
        ["layered"] = static (words, size) => new LayeredPortalData { Size = size.X, InnerColor = words.Colour(), InnerCount = words.Number(), OuterColor = words.Colour() },

        // Groups: "roped r 2" is tied to the nearest thing drawn with a 2.
        ["people"] = static (words, _) => new StickmanGroupData { Color = words.Colour() },
        ["dynamite"] = static (words, _) => new DynamiteStickmanGroupData { Color = words.Colour(), InitialCounter = words.Number() },
        ["roped"] = static (words, _) => new ConnectedStickmanGroupData { Color = words.Colour(), ReferenceIds = words.Rest() },
        ["icy"] = static (words, _) => new FrozenStickmanGroupData { Color = words.Colour(), IceCount = words.Number() },
        ["hidden"] = static (words, _) => new HiddenStickmanGroupData { Color = words.Colour() },

        // Obstacles: "pin Down 2" waits for the nearest 2, "tunnel Down rby" lets red out first.
        ["box"] = static (_, size) => new BoxObstacleData { Size = size },
        ["box-out"] = static (words, _) => new BoxOutData { Color = words.Colour() },
        ["barrier"] = static (words, _) => new BarrierData { StartOpen = words.Is("open") },
        ["lights"] = static (_, _) => new RedLightsData(),
        ["tube"] = static (words, _) => new TubeData { Color = words.Colour(), StartOpen = words.Is("open") },
        ["pin"] = static (words, size) => new PinObstacleData { Facing = Facing(words), BodyLength = Math.Max(size.X, size.Y) - 2, ReferenceIds = words.Rest() },
        ["tunnel"] = static (words, _) => new TunnelData { Facing = Facing(words), GroupColors = words.Palette() },
        ["platform"] = static (words, size) => new PlatformData { Size = size, TopColors = words.Palette(), BottomColors = words.Palette() },
        ["zone"] = static (words, size) => new ForbiddenZoneData { Size = size, Color = words.Colour(), RequiredCount = words.Number() },
    };

    /// <summary>
    /// The size is in cells, not letters, and is that of the drawn block. What comes back has no
    /// position from here.
    /// </summary>
    public static LevelObjectData Make(string phrase, Vector2Int size)
    {
        var words = new Words(phrase);
        string kind = words.Next();
        // Kinds must be spelled exactly as in the table, small letters included. The message lists
        // them all for whoever writes the recipe.
        if (!_kinds.TryGetValue(kind, out var make))
            throw new InvalidDataException($"There is no \"{kind}\", only {string.Join(", ", _kinds.Keys)}.");

        // The maker moves on through the same words that the kind was taken from, so End has to
        // come after it.
        var thing = make(words, size);
        words.End();
        return thing;
    }

    /// <summary>
    /// Takes one word, which must match the name in the enum with its capitals, such as "Down"; an
    /// unknown name throws.
    /// </summary>
    private static FacingDirection Facing(Words words) => Enum.Parse<FacingDirection>(words.Next());
}

/*
 * Describes each portrait as a tiny level: the things on the board, the boxes that wait for
 * people, and how many of the things belong in the picture. The program goes through All and hands
 * each entry to Studio, which seats the things, builds the level and photographs it. The entries
 * are shared static data into which Studio writes places, so each needs things of its own.
 */
namespace Scurry.KindPortraits;

/// Who is portrayed: the first things of a small level, or its boxes. Counters show no more people than there are, so
/// others may have to stand outside the picture.
public sealed record Sitter(string Name, params LevelObjectData[] Things)
{
    /// <summary>
    /// Counts from the start of Things, so what is portrayed must come first. It doesn't choose the
    /// picture when there are Boxes.
    /// </summary>
    public int Seen { get; init; } = 1;

    /// <summary>
    /// When this isn't empty, the boxes are the picture, and Things only fill the board.
    /// </summary>
    public TargetData[] Boxes { get; init; } = [];

    /// <summary>
    /// The name becomes part of the file name, as in kind-bomb-hole.png, so two entries with one
    /// name would overwrite each other. A thing without a place gets one from Studio; the groups of
    /// the laser hole have theirs given, on four sides of (6, 6).
    /// </summary>
    public static readonly Sitter[] All =
    [
        new("locked-hole", Hole(ColorType.Blue, locked: "blue"), Hole(ColorType.Red, key: "blue"), People(ColorType.Red), People(ColorType.Blue)),
        new("bomb-hole", new BombPortalData { Color = ColorType.LightBlue, InitialCounter = 8 }, People(ColorType.LightBlue)),
        new("closing-hole", new ClosedPortalData { Color = ColorType.Green, Count = 8 }, People(ColorType.Green), People(ColorType.Green)),
        new("duo-hole", new DuoPortalData { Size = 2, PrimaryColor = ColorType.Red, SecondaryColor = ColorType.Blue, MoveCount = 3 }, People(ColorType.Red), People(ColorType.Blue)),
        new("layered-hole", new LayeredPortalData { InnerColor = ColorType.Pink, OuterColor = ColorType.Green, InnerCount = 8 }, People(ColorType.Pink), People(ColorType.Pink), People(ColorType.Green)),
        new("frozen-hole", new FrozenPortalData { IceCount = 12 }, People(ColorType.Red)),
        new("two-colour-hole", new MultiColorPortalData { FirstColor = ColorType.Pink, SecondColor = ColorType.LightBlue }, People(ColorType.Pink), People(ColorType.LightBlue)),
        new("laser-hole", new LaserShieldPortalData { Size = 2, Color = ColorType.Green, LaserSides = [LaserSide.Left, LaserSide.Right, LaserSide.Top, LaserSide.Bottom] }, People(ColorType.Green, place: new(4, 6)), People(ColorType.Red, place: new(8, 6)), People(ColorType.Red, place: new(6, 4)), People(ColorType.Red, place: new(6, 8))),
        new("lockdown-hole", new LockdownPortalData { Color = ColorType.Yellow }, People(ColorType.Yellow)),
        new("dynamite-group", new DynamiteStickmanGroupData { Color = ColorType.LightBlue, InitialCounter = 8 }),
        new("roped-groups", Roped("pink", ColorType.Pink), Roped("orange", ColorType.Orange, new(8, 8), "pink")) { Seen = 2 },
        new("frozen-group", new FrozenStickmanGroupData { IceCount = 8 }),
        new("hidden-group", new HiddenStickmanGroupData()),
        new("barrier", new BarrierData()),
        new("box", new BoxObstacleData()),
        new("box-out", new BoxOutData { Color = ColorType.LightBlue }),
        new("pin", new PinObstacleData { Id = "pin", ReferenceIds = ["pink"], Facing = FacingDirection.Down, BodyLength = 2 }, People(ColorType.Pink, "pink")),
        new("tube", new TubeData { Color = ColorType.Pink }),
        new("red-lights", new RedLightsData(), People(ColorType.Red, place: new(8, 6))),
        new("forbidden-zone", new ForbiddenZoneData { Color = ColorType.Green, RequiredCount = 8 }),
        new("platform", new PlatformData()),
        new("twin-boxes") { Boxes = [new ConnectedTargetData { Id = "red", Capacity = 8 }, new ConnectedTargetData { Id = "green", Color = ColorType.Green, Capacity = 8, ReferenceIds = ["red"] }] },
        new("hidden-box") { Boxes = [new HiddenTargetData { Capacity = 8 }] },
        new("iced-box", People(ColorType.Orange), People(ColorType.Orange)) { Boxes = [new IceTargetData { Color = ColorType.Orange, Capacity = 8, IceCount = 8 }] },
        new("white-box") { Boxes = [new SimpleTargetData { Color = ColorType.None, Capacity = 4 }] },
        new("shutter") { Boxes = [new ShutterTargetData { Color = ColorType.Pink, Capacity = 8, StartOpen = false }] },
        new("tunnel", new TunnelData { Facing = FacingDirection.Down, GroupColors = [ColorType.Orange, ColorType.Orange, ColorType.Orange] }),
    ];

    /// <summary>
    /// One id ties a pair together: the hole with locked "blue" gets the id "blue", and the hole
    /// with key "blue" refers to it. Without either, both flags are false and there are no
    /// references.
    /// </summary>
    private static SimplePortalData Hole(ColorType color, string? locked = null, string? key = null) =>
        new() { Size = 2, Color = color, Id = locked, IsLocked = locked != null, IsKey = key != null, ReferenceIds = key == null ? null : [key] };

    /// <summary>
    /// Only one end names the other: "orange" refers to "pink", which itself gets an empty list.
    /// </summary>
    private static ConnectedStickmanGroupData Roped(string id, ColorType color, Vector2Int place = default, params string[] to) => new() { Id = id, Color = color, GridPosition = place, ReferenceIds = to };

    private static StickmanGroupData People(ColorType color, string? id = null, Vector2Int place = default) =>
        new() { Color = color, Id = id, GridPosition = place };
}

/*
 * Draws the vault of a ForbiddenZone and plays its opening. CountTo rolls the number on the sign,
 * Hide makes the locked things invisible and remembers them, and Open brings them back while the
 * doors part. Hide has to run before Open, which raises just what Hide has remembered. Open
 * returns its sequence, and the zone hangs the release of its items on the end of it.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// A vault over a part of the board. On its doors stands one of those it waits for, with their number.
internal sealed class ForbiddenZoneLook : Component
{
    private const float Height = 0.8f;
    private const float Wall = 0.32f;
    private const float CountSeconds = 0.3f;
    private const float DoorSeconds = 0.35f;
    private const float SinkSeconds = 0.25f;

    /// What is locked up has to duck under the doors.
    private const float Ducked = 0.35f;

    private static readonly Shape _stand = new("Vault stand", static mesh => mesh
        .Gloss(0.6f).Cylinder(0.95f, 0.16f, edge: 0.08f).Gloss(0.2f).Cylinder(0.78f, 0.03f, edge: 0.02f, at: new(0, 0.15f, 0), colour: Materials.Night));

    private static readonly SizedShape<Vector2Int> _wallShapes = new("Vault", static (mesh, size) =>
    {
        float width = size.X - 0.04f, depth = size.Y - 0.04f;
        mesh.Gloss(0.6f).Frame(width, depth, corner: 0.4f, wall: 0.36f, height: Height + 0.1f, colour: Materials.Indigo)
            .Frame(width - 0.2f, depth - 0.2f, corner: 0.32f, wall: 0.14f, height: 0.06f, at: new(0, Height + 0.07f, 0));
    });

    /// Hangs at its outer edge and reaches to the right.
    private static readonly SizedShape<Vector2Int> _doorShapes = new("Vault door", static (mesh, size) =>
    {
        // For a 4 by 4 vault a door is 1.68 wide and 3.36 deep. The panel is 0.02 narrower, which
        // leaves a thin slit where the two meet. As the origin lies at the outer edge, scaling X
        // to zero draws the door back into its wall.
        float width = size.X / 2f - Wall, depth = size.Y - 2 * Wall;
        mesh.Gloss(0.5f)
            .Box(width - 0.02f, 0.12f, depth, corner: 0.08f, edge: 0.05f, at: new(width / 2, 0, 0), colour: 0x8478dc)
            .Frame(width - 0.3f, depth - 0.3f, corner: 0.2f, wall: 0.1f, height: 0.05f, at: new(width / 2, 0.1f, 0), colour: Materials.Steel);
        foreach (int side in (int[])[-1, 1])
            mesh.Box(0.5f, 0.1f, 0.3f, corner: 0.1f, edge: 0.05f, at: new(0.16f, 0.1f, side * depth * 0.32f), colour: Materials.Gold);
    });

    private readonly Model _walls;
    private readonly Model[] _doors;
    private readonly SceneObject _sign = new("Sign");
    private readonly NumberPlate _plate;
    private readonly Colour _colour;
    private SceneObject[] _hidden = [];
    private Tween? _counting;
    /// <summary>
    /// The number shown at the moment, not the one being counted to.
    /// </summary>
    private int _count;

    public ForbiddenZoneLook(Vector2Int size, ColorType color)
    {
        _colour = Palette.Of(color);
        _walls = Attach(new Model(_wallShapes.Of(size), _colour));
        // In a vault 4 wide the doors hang at -1.68 and 1.68. The shape reaches to the right, so
        // the right door is turned by 180 degrees to reach back to the middle.
        _doors = [.. new[] { -1, 1 }.Select(side => Attach(new Model(_doorShapes.Of(size), Colour.White)
        {
            LocalPosition = new Vector3(side * (size.X / 2f - Wall), Height - 0.14f, 0),
            LocalRotation = Turn.Degrees(0, side < 0 ? 0 : 180, 0),
        }))];
        Attach(_sign);
        _sign.LocalPosition = new Vector3(0, Height + 0.02f, 0);
        // The stand is 1.9 across and must fit between the walls on the shorter side. At 2 by 2
        // that gives 1.36 / 1.9, about 0.72; at 4 by 4 the sign keeps its full size.
        _sign.LocalScale = new Vector3(MathF.Min(1, (Math.Min(size.X, size.Y) - 2 * Wall) / 1.9f));
        _sign.Attach(new Model(_stand, _colour) { LocalPosition = new Vector3(0, 0, -0.15f) });
        _sign.Attach(new Figure { Colour = _colour, Liveliness = 0, LocalPosition = new Vector3(0, 0.15f, 0), LocalRotation = Turn.Degrees(0, 180, 0) });
        _plate = _sign.Attach(NumberPlate.ForPeople(_colour));
        _plate.LocalPosition = new Vector3(0, 0.25f, -0.75f);
    }

    public void CountTo(int count)
    {
        _counting?.Stop();
        // Each step stores what it shows, so a count that is cut short by the next goes on from
        // the visible number. The first call rolls up from zero.
        _counting = Tween.Value(_count, count, CountSeconds, value => _plate.Number = _count = (int)MathF.Round(value), target: this);
    }

    /// Nobody can tell what is inside.
    public void Hide(IReadOnlyCollection<GridItem> items)
    {
        // People of one group often lead to the same topmost object, which is kept once.
        _hidden = [.. items.Select(TopmostOf).Distinct()];
        Show(false);

        SceneObject TopmostOf(GridItem item)
        {
            var top = item.Object;
            // Climbs to the parent as long as everybody below it is locked up too. A group that is
            // wholly inside is hidden with all it carries; if one of its people stands outside,
            // the others are hidden one by one. A parent without people passes as well, so the
            // climb also needs the LevelPart check to end.
            while (top.Parent is { } parent && parent.Get<LevelPart>() != null && parent.AllInChildren<Stickman>(inactiveToo: true).All(items.Contains))
                top = parent;

            return top;
        }
    }

    /// The doors slide apart and all rise, then the walls sink.
    public Tween Open()
    {
        Show(true);
        // A count still rolling would write over the zero.
        _counting?.Stop();
        _plate.Number = 0;
        foreach (var thing in _hidden)
        {
            // They start at about a third of their height and rise after 0.175 seconds, when the
            // doors are already moving.
            thing.LocalScale = new Vector3(1, Ducked, 1);
            Tween.Scale(thing, 1, DoorSeconds, Ease.OutBack).After(DoorSeconds / 2);
        }

        var opening = new Sequence(Object).Append(Tween.Scale(_sign, 0, 0.3f, Ease.InOutCubic));
        foreach (var door in _doors)
            opening.Join(Tween.Scale(door, new Vector3(0, 1, 1), DoorSeconds, Ease.InOutCubic));

        // The doors take 0.35 seconds and outlast the sign, then the walls sink for 0.25, about
        // 0.6 in all. This object stays active until then, as the walls and the bursts hang on it.
        return opening.Call(DropDoors)
            .Append(Tween.Scale(_walls, new Vector3(1, 0, 1), SinkSeconds, Ease.InOutCubic))
            .Then(() => Active = false);
    }

    /// <summary>
    /// Switches the visuals and leaves the objects themselves active.
    /// </summary>
    private void Show(bool isShown)
    {
        foreach (var visual in _hidden.SelectMany(static thing => thing.AllInChildren<Visual>(inactiveToo: true)))
            visual.Enabled = isShown;
    }

    private void DropDoors()
    {
        foreach (var door in _doors)
        {
            door.Active = false;
            // A door's position is its outer edge, so the bursts rise along the two side walls.
            Burst.At(Object, door.Position, _colour, Materials.Gold, Colour.White);
        }

        Feedback.Sound(SoundType.Vanish);
    }
}

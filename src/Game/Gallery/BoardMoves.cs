using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// Everything that opens, slides, shrinks, shines or hangs on a board, each piece in endless motion.
public sealed class BoardMoves : Component
{
    private static readonly Colour _red = BoardToys.Candy[0], _yellow = BoardToys.Candy[2], _green = BoardToys.Candy[3];
    private static readonly Colour _sky = BoardToys.Candy[4], _blue = BoardToys.Candy[5], _violet = BoardToys.Candy[6];

    private readonly List<Model> _spinning = [];

    /// The first hole and some people stay bright while the rest goes dark.
    public bool HasDimmer { get; set; }

    protected override void OnCreated()
    {
        var toys = new BoardToys(Object);
        toys.AddCamera();
        toys.LayTiles(static (column, row) => !(row is 1 or 2 or 5 or 6 && column is 1 or 2 or 4 or 5 or 7 or 8));
        AddHoles(toys);
        AddSlidingBuses(toys);
        AddPeople(toys);
        AddRopes(toys);
        AddCrates(toys);
        if (HasDimmer)
            Dim();
    }

    protected override void OnFrame()
    {
        foreach (var model in _spinning)
            model.Spin += Time.Delta * 0.4f;
    }

    private void AddHoles(BoardToys toys)
    {
        var lidded = toys.PutHole(_red, toys.Cell(1.5f, 1.5f));
        var hinge = new SceneObject("Hinge", lidded) { LocalPosition = new Vector3(0, 0.16f, 0.84f) };
        toys.Put(BoardShapes.Lid, _red, new Vector3(0, 0, -0.84f), under: hinge);
        new Sequence(hinge)
            .Append(Tween.Rotate(hinge, Turn.Degrees(105, 0, 0), 0.6f, Ease.OutBack))
            .Wait(1.2f)
            .Append(Tween.Rotate(hinge, Quaternion.Identity, 0.5f, Ease.OutBounce))
            .Wait(1.2f)
            .Forever();

        var rainbow = toys.PutHole(Colour.White, toys.Cell(4.5f, 1.5f));
        rainbow.Pattern = Pattern.Rainbow;
        rainbow.Bands = 1;

        var two = toys.PutHole(_sky, toys.Cell(7.5f, 1.5f));
        (two.Pattern, two.SecondColour, two.Bands) = (Pattern.TwoColours, _yellow, 3);
        _spinning.AddRange([rainbow, two]);

        var frozen = toys.PutHole(_blue, toys.Cell(1.5f, 5.5f));
        toys.Put(BoardShapes.IceBlock, 0xbdeaff, Vector3.Zero, under: frozen).Surface = Surface.Ice;
        Put(new WorldText("12") { Height = 0.8f }, frozen, new Vector3(0, 0.7f, 0));

        var filling = toys.PutHole(_violet, toys.Cell(4.5f, 5.5f));
        (filling.FillColour, filling.FillSoftness) = (_green, 0.15f);
        Tween.Fill(filling, 1, 1.6f, Ease.InOutSine).Forever(yoyo: true);

        var locked = toys.PutHole(_yellow, toys.Cell(7.5f, 5.5f));
        Put(new WorldPicture("lock") { Height = 0.9f }, locked, new Vector3(0, 0.5f, 0));
        Tween.PunchScale(locked.Object.Parent!, 0.08f, 1.2f, swings: 4).Forever();
    }

    private void AddSlidingBuses(BoardToys toys)
    {
        for (int i = 0; i < 4; i++)
        {
            var bus = toys.Put(BoardShapes.Bus, BoardToys.Candy[i * 2], new Vector3((i - 1.5f) * 2.72f, -0.45f, 9.62f));
            if (i is 0 or 3)
                continue;

            new Sequence(bus)
                .Append(Tween.MoveLocal(bus, bus.LocalPosition + new Vector3(0, 0, 2.6f), 0.8f, Ease.InOutSine))
                .Wait(0.6f)
                .Append(Tween.MoveLocal(bus, bus.LocalPosition, 0.8f, Ease.InOutSine))
                .Wait(0.6f)
                .Forever();
        }
    }

    private void AddPeople(BoardToys toys)
    {
        Pose[] poses = [Pose.Idle, Pose.Run, Pose.Jump, Pose.Fall, Pose.Dead];
        for (int i = 0; i < poses.Length; i++)
            toys.PutFigure(BoardToys.Candy[i], toys.Cell(i * 2, 3), 135).Pose = poses[i];

        FigureLook[] looks = [FigureLook.Plain, FigureLook.Grey, FigureLook.Frozen, FigureLook.Hidden];
        for (int i = 0; i < looks.Length; i++)
        {
            var figure = toys.PutFigure(_red, toys.Cell(i, 8));
            figure.Look = looks[i];
            if (looks[i] == FigureLook.Hidden)
                Put(new WorldText("?") { Height = 0.55f }, figure, new Vector3(0, 0.5f, -0.35f));
        }

        toys.PutFigure(_green, toys.Cell(5, 8)).Outline = 0.05f;

        var flashing = toys.PutFigure(_blue, toys.Cell(6, 8));
        Tween.Value(0, 1, 0.3f, flash => flashing.Flash = flash, target: flashing).Forever(yoyo: true);

        toys.PutFigure(_yellow, toys.Cell(8, 8)).Look = FigureLook.Frozen;
        var cube = toys.Put(BoardShapes.IceCube, 0xbdeaff, toys.Cell(8, 8));
        (cube.Surface, cube.CoversFigures) = (Surface.Ice, true);
    }

    private void AddRopes(BoardToys toys)
    {
        var group = Enumerable.Range(0, 4).Select(i => toys.PutFigure(_violet, toys.Cell(i, 10))).ToArray();
        for (int i = 0; i + 1 < group.Length; i++)
        {
            Put(
                new Rope { From = group[i], To = group[i + 1], Offset = new Vector3(0, 0.5f, 0), Sag = 0.12f, Colour = 0xf2c27a, Width = 0.13f },
                Object, Vector3.Zero);
        }

        var left = toys.Put(BoardShapes.Post, _red, toys.Cell(5, 10));
        var right = toys.Put(BoardShapes.Post, _red, toys.Cell(9, 10));
        var laser = new Rope { Kind = RopeKind.Beam, From = left, To = right, Offset = new Vector3(0, 0.55f, 0), Colour = _red, Width = 0.2f };
        Put(laser, Object, Vector3.Zero);
        Tween.Value(0, 1, 0.8f, reach => laser.Reach = reach, Ease.InQuad, laser).Forever(yoyo: true);

        var comet = new SceneObject("Comet", Object);
        comet.Add(new Model(BoardShapes.Post, _yellow));
        comet.Add(new Trail { EndColour = _yellow });
        comet.LocalScale = new Vector3(0.7f);
        Tween.Run(comet, 3, t => comet.LocalPosition = new Vector3(4.5f * MathF.Cos(t * MathF.Tau), 1.5f, 7.6f + MathF.Sin(t * MathF.Tau)), Ease.Linear)
            .Forever();
    }

    private void AddCrates(BoardToys toys)
    {
        for (int i = 0; i < 3; i++)
        {
            var crate = toys.Put(BoardShapes.Crate, Colour.White, toys.Cell(3 + i, 11));
            if (i == 1)
                Tween.Scale(crate, 0.2f, 0.9f, Ease.InBack).Forever(yoyo: true);
        }

        var edged = toys.Put(BoardShapes.Crate, Colour.White, toys.Cell(7, 11));
        edged.Outline = 0.05f;
        edged.OutlineColour = Colour.White;
        Put(new Burst { PerSecond = 30, Colours = [_yellow, _red], Spread = 1, Lift = 4, BallSize = 0.06f, Count = 0 }, edged, new Vector3(0, 0.7f, 0));
    }

    private void Dim()
    {
        Put(new Dimmer { Strength = 0.72f }, Object, Vector3.Zero);
        var bright = Object.AllInChildren<Model>().First(model => model.Shape == BoardShapes.Hole);
        foreach (var part in bright.Object.AllInChildren<Model>())
            part.Object.Layer = Layers.Highlighted;

        foreach (var figure in Object.AllInChildren<Figure>().TakeLast(4))
            figure.Object.Layer = Layers.Highlighted;
    }

    private static void Put(Component component, SceneObject under, Vector3 at)
    {
        component.Object.Parent = under;
        component.LocalPosition = at;
    }
}

/*
 * Lays out one board on which many kinds of piece move without end. OnCreated makes a BoardToys
 * for its own object and hands it to the Add methods, each of which fills its own rows and starts
 * endless tweens on what it has put there. No frame method is needed, as the tweens and sequences
 * carry all the motion started here. With HasDimmer set, Dim comes last and picks pieces out of
 * the finished board.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Everything that opens, slides, shrinks, shines or hangs on a board, each piece in endless motion.
public sealed class BoardMoves : Component
{
    private static readonly Colour _red = Palette.Of(ColorType.Red), _yellow = Palette.Of(ColorType.Yellow);

    /// The first hole and some people stay bright while the rest goes dark.
    public bool HasDimmer { get; set; }

    protected override void OnCreated()
    {
        var toys = new BoardToys(Object);
        toys.AddBoard();
        AddHoles(toys);
        AddSlidingBoxes(toys);
        AddPeople(toys);
        AddRopes(toys);
        AddCrates(toys);
        if (HasDimmer)
            Dim();
    }

    private static void AddHoles(BoardToys toys)
    {
        var lidded = toys.PutHole(ColorType.Red, 1, 1);
        // The hinge sits at the hole's edge and the lid is moved back by the same 0.84, so the
        // closed lid lies over the middle yet turns about the edge.
        var hinge = new SceneObject("Hinge", lidded) { LocalPosition = new Vector3(0, 0.22f, 0.84f) };
        toys.Put(BoardShapes.Lid, _red, new Vector3(0, 0, -0.84f), under: hinge);
        // One round lasts 0.6 + 1.2 + 0.5 + 1.2 = 3.5 seconds and ends at the rotation it began
        // with, so that it repeats without a jerk.
        new Sequence(hinge)
            .Append(Tween.Rotate(hinge, Turn.Degrees(105, 0, 0), 0.6f, Ease.OutBack))
            .Wait(1.2f)
            .Append(Tween.Rotate(hinge, Quaternion.Identity, 0.5f, Ease.OutBounce))
            .Wait(1.2f)
            .Forever();

        toys.PutHole(ColorType.Pink, 4, 1).IsRainbow = true;

        var two = toys.PutHole(ColorType.LightBlue, 7, 1);
        (two.Rim.Pattern, two.Rim.SecondColour, two.Rim.Bands) = (Pattern.TwoColours, _yellow, 3);
        two.TurnsPerSecond = 0.4f;

        var frozen = toys.PutHole(ColorType.Blue, 1, 5);
        toys.Put(BoardShapes.IceBlock, 0xbdeaff, Vector3.Zero, under: frozen).Surface = Surface.Ice;
        toys.Put(new WorldText("12") { Height = 0.8f }, new Vector3(0, 0.7f, 0), under: frozen);

        var filling = toys.PutHole(ColorType.Purple, 4, 5).Rim;
        (filling.FillColour, filling.FillSoftness) = (Palette.Of(ColorType.Green), 0.15f);
        // The fill runs up to 1 in 1.6 seconds and back again, as yoyo turns each second pass
        // round.
        Tween.Fill(filling, 1, 1.6f, Ease.InOutSine).Forever(yoyo: true);

        var locked = toys.PutHole(ColorType.Yellow, 7, 5);
        toys.Put(new WorldPicture("lock") { Height = 0.9f }, new Vector3(0, 0.5f, 0), under: locked);
        Tween.PunchScale(locked, 0.08f, 1.2f, swings: 4).Forever();
    }

    private void AddSlidingBoxes(BoardToys toys)
    {
        for (int i = 0; i < 4; i++)
        {
            var box = toys.PutBox(BoardToys.Candy[i * 2], i, row: 0);
            // The outer two boxes stand still, and the inner two slide.
            if (i is 0 or 3)
                continue;

            // Both targets are worked out here, before the box moves, so the second is its resting
            // place. In row 0 it goes from z 9.62 to 12.22 and back.
            new Sequence(box)
                .Append(Tween.MoveLocal(box, box.LocalPosition + new Vector3(0, 0, 2.6f), 0.8f, Ease.InOutSine))
                .Wait(0.6f)
                .Append(Tween.MoveLocal(box, box.LocalPosition, 0.8f, Ease.InOutSine))
                .Wait(0.6f)
                .Forever();
        }
    }

    private void AddPeople(BoardToys toys)
    {
        Pose[] poses = [Pose.Idle, Pose.Run, Pose.Jump, Pose.Fall, Pose.Dead];
        for (int i = 0; i < poses.Length; i++)
            toys.PutFigure(BoardToys.Candy[i], BoardToys.Cell(i * 2, 3), 135).Pose = poses[i];

        FigureLook[] looks = [FigureLook.Plain, FigureLook.Grey, FigureLook.Frozen, FigureLook.Hidden];
        for (int i = 0; i < looks.Length; i++)
        {
            var figure = toys.PutFigure(ColorType.Red, BoardToys.Cell(i, 8));
            figure.Look = looks[i];
            // The question mark hangs under the figure and so goes wherever that goes.
            if (looks[i] == FigureLook.Hidden)
                toys.Put(new WorldText("?") { Height = 0.55f }, new Vector3(0, 0.5f, -0.35f), under: figure);
        }

        toys.PutFigure(ColorType.Green, BoardToys.Cell(5, 8)).Outline = 0.05f;

        var flashing = toys.PutFigure(ColorType.Blue, BoardToys.Cell(6, 8));
        // Naming the figure as target ties the tween to it, since a bare value tween has no piece
        // of its own to belong to.
        Tween.Value(0, 1, 0.3f, flash => flashing.Flash = flash, target: flashing).Forever(yoyo: true);

        toys.PutFigure(ColorType.Yellow, BoardToys.Cell(8, 8)).Look = FigureLook.Frozen;
        // Shares its cell with the yellow figure above, so that the cube encloses it.
        // CoversFigures is set for this reason.
        var cube = toys.Put(BoardShapes.IceCube, 0xbdeaff, BoardToys.Cell(8, 8));
        (cube.Surface, cube.CoversFigures) = (Surface.Ice, true);
    }

    private void AddRopes(BoardToys toys)
    {
        var group = Enumerable.Range(0, 4).Select(i => toys.PutFigure(ColorType.Purple, BoardToys.Cell(i, 10))).ToArray();
        // Joins neighbours, so four figures need three ropes. The bound i + 1 keeps the last one
        // from reaching past the end.
        for (int i = 0; i + 1 < group.Length; i++)
        {
            toys.Put(
                new Rope { From = group[i], To = group[i + 1], Offset = new Vector3(0, 0.5f, 0), Sag = 0.12f, Colour = 0xf2c27a, Width = 0.13f },
                Vector3.Zero);
        }

        var left = toys.Put(BoardShapes.Post, _red, BoardToys.Cell(5, 10));
        var right = toys.Put(BoardShapes.Post, _red, BoardToys.Cell(9, 10));
        var laser = new Rope { Kind = RopeKind.Beam, From = left, To = right, Offset = new Vector3(0, 0.55f, 0), Colour = _red, Width = 0.2f };
        toys.Put(laser, Vector3.Zero);
        // The beam grows from its first post to the second and shrinks again, 0.8 seconds each
        // way.
        Tween.Value(0, 1, 0.8f, reach => laser.Reach = reach, Ease.InQuad, laser).Forever(yoyo: true);

        var comet = new SceneObject("Comet", Object);
        comet.Add(new Model(BoardShapes.Post, _yellow));
        comet.Add(new Trail { EndColour = _yellow });
        comet.LocalScale = new Vector3(0.7f);
        // One turn of a flat ellipse in 3 seconds: t = 0 gives (4.5, 1.5, 7.6) and a quarter gives
        // (0, 1.5, 8.6). As t = 1 lands on the start again, the loop has no seam, and linear
        // easing keeps the pace even there.
        Tween.Run(comet, 3, t => comet.LocalPosition = new Vector3(4.5f * MathF.Cos(t * MathF.Tau), 1.5f, 7.6f + MathF.Sin(t * MathF.Tau)), Ease.Linear)
            .Forever();
    }

    private void AddCrates(BoardToys toys)
    {
        for (int i = 0; i < 3; i++)
        {
            var crate = toys.Put(BoardShapes.Crate, Colour.White, BoardToys.Cell(3 + i, 11));
            // The middle crate of the three, in column 4, shrinks to a fifth and grows again.
            if (i == 1)
                Tween.Scale(crate, 0.2f, 0.9f, Ease.InBack).Forever(yoyo: true);
        }

        var edged = toys.Put(BoardShapes.Crate, Colour.White, BoardToys.Cell(7, 11));
        edged.Outline = 0.05f;
        edged.OutlineColour = Colour.White;
        // Count is zero and PerSecond is 30, which makes this a steady stream and not a single
        // puff.
        toys.Put(new Burst { PerSecond = 30, Colours = [_yellow, _red], Spread = 1, Lift = 4, BallSize = 0.06f, Count = 0 }, new Vector3(0, 0.7f, 0), under: edged);
    }

    private void Dim()
    {
        Attach(new Dimmer { Strength = 0.72f });
        // Needs AddHoles to have run, as a hole must be found. Every model below that hole is
        // lifted out of the dark, its lid included.
        foreach (var part in Object.InChildren<PortalLook>()!.Object.AllInChildren<Model>())
            part.Object.Layer = Layers.Highlighted;

        // Goes by the order in which figures are found. The roped four are the last put down, so
        // adding figures after them can change who stays bright.
        foreach (var figure in Object.AllInChildren<Figure>().TakeLast(4))
            figure.Object.Layer = Layers.Highlighted;
    }
}

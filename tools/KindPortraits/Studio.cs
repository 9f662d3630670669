/*
 * Turns things of the game into cut-out PNG pictures of 320 by 320 pixels. Each public method
 * gives CutOut a function that starts a new game, sets the thing before a backdrop of the given
 * colour and takes one photograph. CutOut calls it for black and for white, works out colour and
 * transparency from the two, and passes the used part to Fit. Sitters need a whole level, so they
 * go through Seat and SeenOf before the camera is aimed.
 */
using System.Numerics;
using Scurry.TestKit;
using SkiaSharp;

namespace Scurry.KindPortraits;

/// Photographs a thing on black and on white ground: what differs is see-through.
internal static class Studio
{
    private const int Side = 320;
    private const int BoardSize = 16;
    private const float Margin = 1.25f;

    /// Half see-through and black is a shadow. The interface throws its own.
    private const float MostShadow = 0.8f;

    private static readonly Vector2Int _chair = new(6, 6);

    public static byte[] Portray(Sitter sitter) => CutOut(ground => Photograph(sitter, ground));

    /// Somebody in white, whom a picture's colour dresses.
    public static byte[] Portray(Pose pose, float after) => Portray(
        () => new Figure { Pose = pose, Shade = 0xc8c8d8, CastsShadow = false, LocalRotation = Turn.Degrees(-30, 180, 0) }, size: 1.6f, middle: 0.6f, after);

    /// The one that comes when its booster is used.
    public static byte[] PortrayUfo() => Portray(static () => new Ufo { LocalRotation = Turn.Degrees(32, 0, -8) }, size: 3.2f, middle: 0.3f, after: 0.1f);

    private static byte[] Portray(Func<Component> model, float size, float middle, float after) => CutOut(ground =>
    {
        using var game = new TestGame();
        var camera = new WorldCamera { Size = size, Position = WorldCamera.Forward * -20 + WorldCamera.Up * middle };
        game.Loop.Scenes.Active.Attach(camera, new Backdrop { Far = ground, Near = ground, Height = -16 }, model());
        game.Driver.Wait(after);
        return Photograph(game);
    });

    /// A toy some two units wide, seen from a little above.
    public static byte[] Portray(Func<Component> make) => CutOut(ground =>
    {
        using var game = new TestGame();
        var toy = make();
        toy.LocalRotation = Turn.Degrees(34, 0, 0);
        game.Loop.Scenes.Active.Attach(new WorldCamera { Size = 3, Position = WorldCamera.Forward * -20 }, new Backdrop { Far = ground, Near = ground, Height = -16 }, toy);
        game.Driver.Wait(0.2f);
        return Photograph(game);
    });

    /// <summary>
    /// Both photographs must show the same moment, since any other difference would be taken for
    /// transparency. Each TestGame therefore has to start with the same seed and clock and wait
    /// equally long.
    /// </summary>
    private static byte[] CutOut(Func<Colour, SKBitmap> photograph)
    {
        using var onBlack = photograph(Colour.Black);
        using var onWhite = photograph(Colour.White);
        using var cut = new SKBitmap(new SKImageInfo(onBlack.Width, onBlack.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var edge = SKRectI.Empty;
        for (int y = 0; y < cut.Height; y++)
        {
            for (int x = 0; x < cut.Width; x++)
            {
                if (Mix(onBlack.GetPixel(x, y), onWhite.GetPixel(x, y)) is not { Alpha: > 0 } colour)
                    continue;

                cut.SetPixel(x, y, colour);
                // A union with the empty rectangle would pull the edge to (0, 0), so the first
                // visible pixel starts it.
                var pixel = SKRectI.Create(x, y, 1, 1);
                edge = edge.IsEmpty ? pixel : SKRectI.Union(edge, pixel);
            }
        }

        return Fit(cut, edge);
    }

    /// <summary>
    /// Over black a pixel shows colour times alpha; over white each channel has 255 * (1 - alpha)
    /// more. Half see-through red, (128, 0, 0) and (255, 127, 127), differs by 381 of 765, which
    /// gives alpha 0.5; divided by that, the red is full again.
    /// </summary>
    private static SKColor Mix(SKColor onBlack, SKColor onWhite)
    {
        // What is nearly invisible goes before the division by alpha. Solid black isn't taken for
        // a shadow, as its alpha is 1.
        int light = onBlack.Red + onBlack.Green + onBlack.Blue;
        float alpha = Math.Clamp(1 - (onWhite.Red + onWhite.Green + onWhite.Blue - light) / 765f, 0, 1);
        if (alpha < 0.03f || alpha < MostShadow && light < 24)
            return SKColors.Transparent;

        byte Part(byte part) => (byte)Math.Min(255, part / alpha);
        return new SKColor(Part(onBlack.Red), Part(onBlack.Green), Part(onBlack.Blue), (byte)(alpha * 255));
    }

    private static byte[] Fit(SKBitmap cut, SKRectI edge)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var image = SKImage.FromBitmap(cut);
        // The used part keeps its proportions: 100 by 50 pixels become 320 by 160, with 80 empty
        // rows above and below.
        SKRect whole = edge;
        surface.Canvas.DrawImage(image, whole, SKRect.Create(Side, Side).AspectFit(whole.Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var picture = surface.Snapshot();
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private static SKBitmap Photograph(Sitter sitter, Colour ground)
    {
        using var game = new TestGame();
        var level = LevelGenerator.Build(Seat(sitter), game.Loop.Scenes.Active);
        var camera = new WorldCamera();
        level.Object.Attach(camera, new Backdrop { Far = ground, Near = ground });
        game.Driver.Wait(2.4f);

        SceneObject[] seen = [.. SeenOf(sitter, level)];
        var parts = seen.SelectMany(static thing => thing.AllInChildren<Visual>()).Where(static part => part.Name != "Plate").ToHashSet();
        // Whatever exists by now is switched off, except the portrayed parts, ropes, and the
        // backdrop that CutOut compares.
        foreach (var visual in game.Loop.Scenes.All<Visual>().ToArray())
            visual.Enabled = visual is Backdrop or Rope || parts.Contains(visual);

        var box = seen.Select(WorldBox.Around).OfType<WorldBox>().Aggregate(static (all, one) =>
            new WorldBox(Vector3.Min(all.Lowest, one.Lowest), Vector3.Max(all.Highest, one.Highest)));
        // Measured with the camera at zero, the distance of the box from the middle of the screen,
        // divided by pixels per world unit, is where the camera must go. Y changes its sign
        // because the screen counts downwards.
        camera.CentreOn(Vector2.Zero);
        var place = camera.ToScreen(box);
        float unit = WorldCamera.DesignHeight / 2 / camera.Size;
        var middle = (place.Centre - PlayerInput.DesignSize / 2) / unit;
        camera.CentreOn(middle with { Y = -middle.Y });
        // A box that takes a fifth of the design width gives 1.25 * 0.2 = 0.25, and then spans 0.8
        // of it. Height is measured against the width too, so tall things fit the same square.
        camera.Size *= Margin * MathF.Max(place.Width, place.Height) / WorldCamera.DesignWidth;
        game.Driver.Wait(0.5f);
        return Photograph(game);
    }

    private static SKBitmap Photograph(TestGame game)
    {
        string file = Path.GetTempFileName();
        game.Driver.SavePicture(file);
        var photo = SKBitmap.Decode(file);
        File.Delete(file);
        return photo;
    }

    /// The sitter in the middle, everybody else along the upper edge.
    private static LevelConfig Seat(Sitter sitter)
    {
        var level = new LevelConfig { GridWidth = BoardSize, GridHeight = BoardSize };
        for (int i = 0; i < sitter.Things.Length; i++)
        {
            // A place of (0, 0) counts as none. With Seen 1 the things go to (6, 6), (0, 0), (3,
            // 0) and so on; with Seen 2 the second goes to (9, 6). The place stays in the shared
            // sitter, and the second photograph comes to the same one.
            var thing = sitter.Things[i];
            if (thing.GridPosition == default)
                thing.GridPosition = i < sitter.Seen ? _chair + new Vector2Int(3 * i, 0) : new Vector2Int(3 * i - 3, 0);

            level.Objects.Add(thing);
        }

        level.Targets = sitter.Boxes.Length == 0 ? [[new SimpleTargetData { Capacity = 4 }]] : [.. sitter.Boxes.Select(static box => ColumnOf(box))];
        return level;
    }

    /// At the front nothing stays hidden.
    private static List<TargetData?> ColumnOf(TargetData box) => box is HiddenTargetData ? [new SimpleTargetData { Capacity = 4 }, box] : [box];

    /// <summary>
    /// With boxes, the last of each column is taken, since ColumnOf may put another in front.
    /// Otherwise it is what stands on the cells of the seen things: one at (6, 6) of size 2 by 2
    /// covers 6 and 7, not 8. A group may come up once for each of its people, which changes
    /// neither the set of parts nor the common box.
    /// </summary>
    private static IEnumerable<SceneObject> SeenOf(Sitter sitter, LevelGenerator level)
    {
        if (sitter.Boxes.Length > 0)
            return level.Game.TargetSystem.Columns.Select(static column => column[^1].Object);

        // Also those who stand in or on it.
        return GameLoop.Current.Scenes.All<GridItem>()
            .Where(item => sitter.Things.Take(sitter.Seen).Any(thing =>
                item.GridPosition.X >= thing.GridPosition.X && item.GridPosition.X < thing.GridPosition.X + thing.GridSize.X
                && item.GridPosition.Y >= thing.GridPosition.Y && item.GridPosition.Y < thing.GridPosition.Y + thing.GridSize.Y))
            .Select(static item => item is Stickman { Group: { } group } ? group.Object : item.Object);
    }
}

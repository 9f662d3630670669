/*
 * Tests the board's renderer and its sheet of sprites by what they really draw: a small scene is
 * rendered without a visible window, its pixels are read back, and the tests count red ones or
 * compare whole pictures. The constructor lays out a camera, a floor and a hole; each test adds
 * its things with Place and takes pictures with Draw. Rest lets time pass with nothing moved,
 * which matters because things at rest and things in motion are drawn in different ways. Several
 * tests compare a renderer that has lived through a change with a fresh one that sees only the
 * final scene.
 */
using System.Numerics;
using Scurry.Desktop.Board;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Tests;

public sealed class BoardTests : TestGame
{
    /// <summary>
    /// With the camera's size of 8, the height of 480 pixels shows 16 units, which makes 30 pixels
    /// a unit. Tolerances and coordinates in the tests rest on this scale.
    /// </summary>
    private const int Width = 270;
    private const int Height = 480;

    private static readonly Shape _floor = new("Floor", static mesh => mesh.Box(10, 0.2f, 12, at: new Vector3(0, -0.2f, 0)));
    private static readonly Shape _hole = new("Hole", static mesh => mesh.Hole(1.2f, at: new Vector3(0, 0.01f, 0)));
    /// <summary>
    /// Thinner than the 0.01 by which the hole is raised, so that a hole at the same place lies on
    /// top of it; the lip at 0.02 lies above both.
    /// </summary>
    private static readonly Shape _plate = new("Plate", static mesh => mesh.Box(3, 0.005f, 3));
    private static readonly Shape _lip = new("Lip", static mesh => mesh.Gloss(0).Hoop(1.2f, 0.3f, at: new Vector3(0, 0.02f, 0)));
    private static readonly Shape _disc = new("Disc", static mesh => mesh.Cylinder(3.5f, 0.2f));
    private static readonly Shape _crate = new("Crate", static mesh => mesh.Box(1.5f, 0.8f, 1.5f));
    private static readonly Shape _block = new("Block", static mesh => mesh.Gloss(0).Box(1.94f, 0.48f, 1.94f));
    private static readonly Shape _rim = new("Rim", static mesh => mesh.Hoop(1.4f, 0.4f, at: new Vector3(0, 0.2f, 0)));
    private static readonly Shape _screen = new("Screen", static mesh => mesh.Box(1.6f, 3.2f, 0.1f));

    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own window and scene; only the
    /// static shapes are shared.
    /// </summary>
    private readonly Window _window = new(Width, Height, headless: true);

    public BoardTests()
    {
        // A line of sight that falls at 60 degrees from a height of 20 meets the ground 11.547
        // units further on, here at the origin, which is thus in the middle of the picture. The
        // camera looks towards greater z, so a smaller z is nearer to it.
        Place(new WorldCamera { Size = 8 }, new Vector3(0, 20, -11.547f));
        Place(new Model(_floor, 0xe0e0ff) { CastsShadow = false }, Vector3.Zero);
        Place(new Model(_hole, 0x3a70ff), Vector3.Zero);
    }

    [Fact]
    public void TheGroundHidesWhatFallsIntoAHole()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var person = Place(new Figure { Colour = 0xff0000, CastsShadow = false }, Vector3.Zero);
        // The whole figure above the ground is the measure for the sunken one.
        int whole = CountRed(Draw(board));

        person.Position = new Vector3(0, -1.5f, -0.5f);
        // Both limits matter: some of the figure must still show through the hole, and some must
        // be hidden by the ground.
        Assert.InRange(CountRed(Draw(board)), whole * 0.3, whole * 0.9);

        // As deep under the floor, away from the hole.
        person.Position = new Vector3(3.5f, -1.5f, -0.5f);
        Assert.Equal(0, CountRed(Draw(board)));
    }

    [Fact]
    public void ASomersaultTurnsPeopleOver()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var person = Place(new Figure { Colour = 0xff0000, CastsShadow = false }, new Vector3(3.5f, 0, 0));
        var (above, below) = RedAroundItsFeet();
        // Upright, it rises from its feet in the middle of the picture, so nearly all its red is
        // in the upper half. Turned by 180 degrees about its feet, it must be the other way round.
        Assert.True(above > 5 * below, $"{above} above, {below} below");

        person.LocalRotation = Turn.Degrees(180, 0, 0);
        (above, below) = RedAroundItsFeet();
        Assert.True(below > 5 * above, $"{above} above, {below} below");

        // They stand in the middle of the picture.
        (int Above, int Below) RedAroundItsFeet()
        {
            // OpenGL returns the bottom row first, so the second half of the array is the upper
            // half of the picture.
            var picture = Draw(board);
            return (CountRed(picture[(picture.Length / 2)..]), CountRed(picture[..(picture.Length / 2)]));
        }
    }

    [Fact]
    public void AFullSheetOfSpritesGivesUpItsOldestLittleByLittle()
    {
        using var sheet = new SpriteSheet(_window.Gl);
        var kept = new List<PixelBox>();
        // Keeps the list in step with the sheet: a sprite is lost as soon as the sheet announces
        // the reuse of a place that overlaps it.
        sheet.Reused += place => kept.RemoveAll(place.Meets);
        for (int frame = 0; frame < 300; frame++)
        {
            int before = kept.Count;
            sheet.Begin(pixelsPerUnit: 100);
            // Starting a frame may cost at most about half the sprites: of 9, at least 4 must
            // remain.
            Assert.True(kept.Count >= before / 2, $"{before - kept.Count} of {before} forgotten at once");
            for (int i = 0; i < 4; i++)
            {
                // One tall sprite among three lower ones in each frame, so that the sheet has to
                // cope with mixed heights.
                var box = sheet.Place(160, i == 0 ? 330 : 157);
                Assert.NotNull(box);
                // A new box may overlap no sprite still in the list, so the sheet must announce a
                // reuse before it hands out the place.
                Assert.DoesNotContain(kept, box.Value.Meets);
                kept.Add(box.Value);
            }
        }
    }

    /// Large things are painted on a larger sheet.
    [Fact]
    public void NoSpriteIsKeptAtANewScale()
    {
        using var sheet = new SpriteSheet(_window.Gl);
        var kept = new List<PixelBox>();
        sheet.Reused += place => kept.RemoveAll(place.Meets);
        sheet.Begin(pixelsPerUnit: 150);
        for (int i = 0; i < 20; i++)
            kept.Add(sheet.Place(200, 300)!.Value);

        // Boxes painted for 150 pixels a unit do not fit 100, so Begin itself must announce all of
        // them as reused, before anything new is placed.
        sheet.Begin(pixelsPerUnit: 100);
        Assert.Empty(kept);
    }

    [Fact]
    public void NothingOfTheOldSpritesShowsAtANewScale()
    {
        using var sheet = new SpriteSheet(_window.Gl);
        sheet.Begin(pixelsPerUnit: 50);
        // White stands in for old sprites. This relies on Begin leaving the sheet's framebuffer
        // bound, as the clear goes to whichever one is bound.
        _window.Gl.ClearColor(1, 1, 1, 1);
        _window.Gl.Clear(ClearBufferMask.ColorBufferBit);
        sheet.Begin(pixelsPerUnit: 60);

        var pixels = new byte[sheet.Picture.Width * sheet.Picture.Height * 4];
        sheet.Picture.Bind();
        _window.Gl.ReadPixels<byte>(
            0, 0, (uint)sheet.Picture.Width, (uint)sheet.Picture.Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // No byte other than zero may be found, so the sheet must be transparent as well as black
        // all over.
        Assert.Equal(-1, pixels.AsSpan().IndexOfAnyExcept((byte)0));
    }

    [Fact]
    public void ADiscInMotionIsAsRoundAsAtRest()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var disc = Place(new Model(_disc, 0xff0000) { CastsShadow = false }, Vector3.Zero);
        Rest(board);
        int resting = CountRed(Draw(board));
        // Enough to count as motion but far too little to see, so any change in the count comes
        // from the other way of drawing.
        disc.LocalScale = new Vector3(1, 1.001f, 1);
        Assert.InRange(CountRed(Draw(board)), resting * 0.995, resting * 1.005);
    }

    [Fact]
    public void MovedThingsLeaveNoTraceBehind()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var crate = Place(new Model(_crate, 0xff8c1a), new Vector3(-3, 0, -2));
        Place(new Model(_crate, 0x3ed052), new Vector3(2.6f, 0, 2));
        Rest(board);
        var before = Draw(board);
        crate.Position = new Vector3(0.5f, 0, 2.8f);
        // Two frames in a row without a step of the game between them, the first right after the
        // move.
        byte[][] moving = [Draw(board), Draw(board)];
        Rest(board);
        var rested = Draw(board);

        using var fresh = new BoardRenderer(_window.Gl, Platform.Assets);
        Rest(fresh);
        var expected = Draw(fresh);
        // Makes sure that the move shows at all; otherwise the comparison below would prove
        // nothing.
        Assert.True(Difference(before, expected) > 2);
        Assert.True(Difference(rested, expected) < 0.02, $"{Difference(rested, expected)}");

        // Nobody sees it change from one kind of drawing to the other: from the second frame on it is a card.
        Assert.All(moving, picture => Assert.InRange(Difference(picture, expected), 0, 0.4));
    }

    /// <summary>
    /// The picture right after the move, without any rest, must already match that of a fresh
    /// renderer, so no shadow may stay at the old place or be missing at the new one. The second
    /// figure stays where it was, close to the place that is left. Resting the fresh renderer lets
    /// game time pass, so the figures have a Liveliness of 0 to look the same in both pictures.
    /// </summary>
    [Fact]
    public void ShadowsGoWithThoseWhoThrowThem()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var person = Place(new Figure { Colour = 0xff0000, Liveliness = 0 }, new Vector3(-3, 0, -2));
        Place(new Figure { Colour = 0xff0000, Liveliness = 0 }, new Vector3(-2, 0, -2));
        Rest(board);
        var before = Draw(board);
        person.Position = new Vector3(3, 0, 2);
        var moved = Draw(board);

        using var fresh = new BoardRenderer(_window.Gl, Platform.Assets);
        Rest(fresh);
        var expected = Draw(fresh);
        Assert.True(Difference(before, expected) > 0.5);
        Assert.True(Difference(moved, expected) < 0.02, $"{Difference(moved, expected)}");
    }

    /// The ground beside a board lies lower: what stands there can be as tall as a box and end below the board.
    [Fact]
    public void ABoxBesideTheBoardKeepsItsShadowInMotion()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        Place(new Backdrop(), Vector3.Zero);
        Place(new Model(_plate, 0xffffff) { HidesGround = true }, Vector3.Zero);
        // The floor is 12 deep and ends at z = 6; the crate, 1.5 deep, reaches from 6.75 to 8.25
        // and so stands clear of it.
        var crate = Place(new Model(_crate, 0xff0000), new Vector3(0, -0.75f, 7.5f));
        Rest(board);
        double change = ChangeInMotion(board, crate);
        Assert.True(change < 0.05, $"{change}");
    }

    /// <summary>
    /// The screen is 1.6 wide and ends at x = 2.8, just where the figure stands behind it, so its
    /// edge cuts through the figure. The game is not stepped between the pictures, so once the
    /// camera is back where it was, the count must be exactly the same.
    /// </summary>
    [Fact]
    public void PeopleStayBehindThingsWhenTheCameraHasShaken()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        Place(new Model(_screen, 0x3ed052), new Vector3(2, 0, 0));
        Place(new Figure { Colour = 0xff0000 }, new Vector3(2.8f, 0, 1));
        Rest(board);
        int seen = CountRed(Draw(board));
        var camera = WorldCamera.Of(CameraRole.Board)!;
        camera.Position += new Vector3(0.15f, 0, 0);
        Draw(board);
        camera.Position -= new Vector3(0.15f, 0, 0);
        Assert.Equal(seen, CountRed(Draw(board)));
    }

    /// As people in a block of ice do, which changes its shape from time to time.
    [Fact]
    public void PeopleInABlockThrowNoOtherShadowsOnItInMotion()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        // The block is 1.94 wide and reaches from x = 2.03 to 3.97, so both figures, at 2.5 and
        // 3.5, stand inside it.
        var block = Place(new Model(_block, 0x60d0ff), new Vector3(3, 0, 0));
        foreach (float x in (float[])[2.5f, 3.5f])
            Place(new Figure { Colour = 0xff0000, Liveliness = 0 }, new Vector3(x, 0, 0.5f));

        Rest(board);
        double change = ChangeInMotion(board, block);
        Assert.True(change < 0.1, $"{change}");
    }

    /// In haste they are painted roughly, and finely when there is time.
    [Fact]
    public void PeopleHaveFineEdgesSoonAfterACrowdHasRun()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        Figure[] people = [.. Enumerable.Range(0, 4).Select(place => Place(new Figure { Colour = 0xff0000, Liveliness = 0 }, new Vector3(place - 1.5f, 0, 0)))];
        // In 18 frames the four figures show 72 different angles, as each is a quarter turn ahead
        // of the one before it. That leaves the renderer new views to paint in every frame.
        for (int turn = 0; turn < 90; turn += 5)
        {
            for (int i = 0; i < people.Length; i++)
                people[i].LocalRotation = Turn.Degrees(0, turn + 90 * i, 0);

            board.Draw(Width, Height, isHasty: true);
        }

        // Nearer, with 480 pixels for 6 units: 80 pixels a unit instead of 30, where rough edges
        // would show.
        WorldCamera.Of(CameraRole.Board)!.Size = 3;
        Rest(board, isHasty: true);
        // Taken before the unhurried picture it is compared with, so that only drawing in haste
        // has led up to it.
        var soon = Draw(board, isHasty: true);
        Assert.True(Difference(soon, Draw(board)) < 0.01, $"{Difference(soon, Draw(board))}");
    }

    [Fact]
    public void ColoursThatHaveRunRoundLookAsIfPaintedAnew()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var rim = Place(new Model(_rim, 0xff3e56) { Pattern = Pattern.TwoColours, SecondColour = 0x3ed052 }, Vector3.Zero);
        Rest(board);
        var before = Draw(board);
        rim.Spin = 0.17f;
        // No rest before this picture: the first frame after the turn must already look like one
        // from a fresh renderer.
        var turned = Draw(board);

        using var fresh = new BoardRenderer(_window.Gl, Platform.Assets);
        Rest(fresh);
        var expected = Draw(fresh);
        Assert.True(Difference(before, expected) > 1);
        Assert.True(Difference(turned, expected) < 0.1, $"{Difference(turned, expected)}");
    }

    [Fact]
    public void TheGroundNeverShinesThroughTheEdgeOfAMovingHole()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        Model[] hole = [Place(new Model(_plate, 0xffffff), Vector3.Zero), Place(new Model(_hole, 0x200040), Vector3.Zero), Place(new Model(_lip, 0xc00020), Vector3.Zero)];
        Rest(board);
        for (float size = 1.02f; size < 1.1f; size += 0.02f)
        {
            // Plate, hole and lip grow together, as a hole does that changes its size as a whole.
            foreach (var part in hole)
                part.LocalScale = new Vector3(size);

            var picture = Draw(board);
            const float Unit = Height / 16f;
            for (int y = 0; y < Height; y++)
            {
                for (int x = 0; x < Width; x++)
                {
                    // Turns a pixel into its distance from the hole's centre in units on the
                    // ground: x = 165 is 30 pixels from the middle, thus 1 unit. The view falls at
                    // a slant and shortens depth, so the vertical part is divided by the sine.
                    var away = new Vector2(x - Width / 2, (y - Height / 2) / WorldCamera.Sin) / Unit;
                    // Only the white plate has any green; the colours of the hole and the lip have
                    // none. A bright green value within 1.15 units, inside the hole's radius of
                    // 1.2 even before it grows, is therefore the plate shining through.
                    Assert.False(away.Length() < 1.15f && picture[(y * Width + x) * 4 + 1] > 130, $"at {x}, {y} of size {size}");
                }
            }
        }
    }

    /// <summary>
    /// Runs once with a screen that has stood still for a while and once with one just placed, as
    /// the two are drawn differently. At z = -0.6 the figure is in front of the screen and must
    /// stay whole; at 0.6 it is behind and must vanish entirely.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AScreenCoversOnlyThoseBehindIt(bool hasRested)
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var person = Place(new Figure { Colour = 0xff0000, CastsShadow = false }, new Vector3(3, 0, -0.6f));
        int whole = CountRed(Draw(board));
        Place(new Model(_screen, 0x3ed052) { CoversFigures = true, CastsShadow = false }, new Vector3(3, 0, 0));
        if (hasRested)
            Rest(board);

        Assert.InRange(CountRed(Draw(board)), whole * 0.95, whole * 1.05);
        person.Position = new Vector3(3, 0, 0.6f);
        Assert.Equal(0, CountRed(Draw(board)));
    }

    [Fact]
    public void OnlyHighlightedThingsStayBright()
    {
        using var board = new BoardRenderer(_window.Gl, Platform.Assets);
        var left = Place(new Figure { Colour = 0xff0000 }, new Vector3(-3, 0, 0));
        Place(new Figure { Colour = 0xff0000 }, new Vector3(3, 0, 0));
        int both = CountRed(Draw(board));
        left.Object.Layer = Layers.Highlighted;
        Place(new Dimmer { Strength = 0.8f }, Vector3.Zero);
        // About half the red remains: the highlighted figure keeps its colour, while the other
        // must become too dark for CountRed.
        Assert.InRange(CountRed(Draw(board)), both * 0.4, both * 0.6);
    }

    /// <summary>
    /// Hangs a component into the active scene, which is how it gets into the picture, and returns
    /// it so that the test can move it later.
    /// </summary>
    private T Place<T>(T component, Vector3 at) where T : Component
    {
        component.Object.Parent = Loop.Scenes.Active;
        component.Position = at;
        return component;
    }

    /// <summary>
    /// Lets 1.2 seconds pass in 12 steps. Drawing after each one is needed, since the renderer can
    /// only notice that things stand still from frame to frame.
    /// </summary>
    private void Rest(BoardRenderer board, bool isHasty = false)
    {
        for (int i = 0; i < 12; i++)
        {
            Loop.Step(0.1f);
            board.Draw(Width, Height, isHasty);
        }
    }

    /// How different the picture is while a thing moves, though hardly.
    private double ChangeInMotion(BoardRenderer board, Model thing)
    {
        // Expects a rested board. The thing then grows by a thousandth, which for a crate 1.5 wide
        // is 0.045 pixels, so what differs comes from drawing it as a moving thing.
        var rested = Draw(board);
        thing.LocalScale = new Vector3(1.001f);
        return Difference(Draw(board), rested);
    }

    /// <summary>
    /// Draws one frame without moving the game on, and returns its pixels as four bytes each, red,
    /// green, blue and alpha, from the bottom row up.
    /// </summary>
    private byte[] Draw(BoardRenderer board, bool isHasty = false)
    {
        board.Draw(Width, Height, isHasty);
        var pixels = new byte[Width * Height * 4];
        _window.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, board.Framebuffer);
        _window.Gl.ReadPixels<byte>(0, 0, Width, Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return pixels;
    }

    /// <summary>
    /// Counts pixels with much red and little of the rest. The limits leave room for shading, yet
    /// shut out white, with its high green and blue, and the green of the screens.
    /// </summary>
    private static int CountRed(byte[] pixels) =>
        pixels.Chunk(4).Count(static pixel => pixel[0] > 150 && pixel[1] < 90 && pixel[2] < 90);

    /// Of a colour value, on average over the picture.
    private static double Difference(byte[] one, byte[] other) =>
        one.Zip(other, static (a, b) => Math.Abs(a - b)).Where(static (_, index) => index % 4 < 3).Sum() / (double)one.Length;
}

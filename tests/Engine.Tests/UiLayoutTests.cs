/*
 * Checks where elements end up on the screen and how big they become, for anchors, columns, grids,
 * moved elements and text. The tests add elements to the shared canvas _canvas, take a step of
 * zero length to have the layout run, and compare the resulting rectangles. Any change to an
 * element needs another such step before its rectangle is read again. The screen is 1080 wide and
 * 1920 high, with y counted downwards.
 */
using System.Numerics;

namespace Scurry.Engine.Tests;

public sealed class UiLayoutTests : TestGame
{
    private readonly Canvas _canvas = new(50);

    public UiLayoutTests() => _canvas.Object.Parent = Loop.Scenes.Active;

    /// <summary>
    /// An offset shifts from the anchored edge: at the bottom right, x is 1080 - 100 - 10 = 970 and
    /// y is 1920 - 40 - 20 = 1860. A pivot of (0.5, 1) puts the lower edge on the anchor, so the
    /// block ends above the screen at -40. Insets count on both sides: 1080 - 2 * 30 = 1020. Scale
    /// works around the middle: 540 - 200 / 2 = 440. An element given no size or anchor fills its
    /// parent.
    /// </summary>
    public static TheoryData<UiElement, Rect> Placements => new()
    {
        { new Block(0) { Size = new(100, 40), Anchor = Anchor.TopLeft, Offset = new(10, 20) }, new(10, 20, 100, 40) },
        { new Block(0) { Size = new(100, 40), Anchor = Anchor.BottomRight, Offset = new(-10, -20) }, new(970, 1860, 100, 40) },
        { new Block(0) { Size = new(100, 40), Anchor = Anchor.Top, Pivot = new(0.5f, 1) }, new(490, -40, 100, 40) },
        { new Block(0) { Anchor = Anchor.Stretch, Insets = new Insets(30, 100) }, new(30, 100, 1020, 1720) },
        { new Block(0) { Anchor = Anchor.StretchBottom, Height = 200, Insets = new Insets(40, 0) }, new(40, 1720, 1000, 200) },
        { new Block(0) { Size = new(100, 40), LocalScale = new(2) }, new(440, 920, 200, 80) },
        { new UiElement { Children = { new Label("never measured") } }, new(0, 0, 1080, 1920) },
    };

    /// <summary>
    /// Discovery enumeration is off because the rows hold live elements, which a test runner cannot
    /// write down and read back. They are made when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Placements), DisableDiscoveryEnumeration = true)]
    public void AnchorsPlaceElements(UiElement element, Rect expected)
    {
        _canvas.Add(element);
        Loop.Step(0);

        Assert.Equal(expected, element.ScreenRect);
    }

    [Fact]
    public void ABubbleGrowsWithItsWords()
    {
        // The insets leave 400 - 2 * 30 = 340 for the words and add 2 * 20 = 40 to the height of
        // the bubble, which has no height of its own.
        var words = new Label("Hi") { Insets = new Insets(30, 20) };
        var bubble = new Panel { Width = 400, Children = { words } };
        var next = new Block(0) { Size = new(10) };
        _canvas.Add(new Column { Gap = 0, Anchor = Anchor.TopLeft, Children = { bubble, next } });
        Loop.Step(0);
        float line = words.Height;
        Assert.Equal((400, line + 40), (bubble.Width, bubble.Height));

        words.Text = "Hello everybody, who is going to play tonight?";
        Loop.Step(0);
        Assert.True(words.Width <= 340 && words.Letters.LineCount > 2);
        Assert.Equal(words.Letters.LineCount * line + 40, bubble.Height, 0.1f);
        // The block below has moved down within the same step, so the column already used the new
        // height.
        Assert.Equal(bubble.ScreenRect.Bottom, next.ScreenRect.Y, 0.1f);
    }

    [Fact]
    public void ALiftedElementLeavesItsPlaceFreeAndReturnsThere()
    {
        // The lifted block names no width. It gets 400 from the column, which stretches its
        // children across.
        Block first = new(0) { Size = new(100) }, lifted = new(0) { Height = 60 };
        var list = new Column { Width = 400, Gap = 0, FillsAcross = true, Anchor = Anchor.TopLeft, Children = { first, lifted } };
        var layer = new UiElement { LocalScale = new(2) };
        _canvas.Add(list);
        _canvas.Add(layer);
        Loop.Step(0);

        var lift = new Lift(lifted, onto: layer);
        Loop.Step(0);
        // The block looks the same although its new parent doubles everything. The list keeps its
        // height of 100 + 60 = 160, so what follows would not close up.
        Assert.Equal((new Rect(0, 100, 400, 60), 160), (lifted.ScreenRect, list.Height));
        Assert.Same(layer, lifted.ParentElement);

        // Changed while the other is away, so on its return it must go to 300, where its place is
        // now, and not to the 100 it left.
        first.Height = 300;
        lift.Dispose();
        Loop.Step(0);
        Assert.Equal(new Rect(0, 300, 400, 60), lifted.ScreenRect);
        list.Width = 500;
        Loop.Step(0);
        // Nothing that held the place is left among the children, and the returned block follows
        // the width of the list again.
        Assert.Equal((2, 500f), (list.Count(), lifted.Width));
    }

    [Fact]
    public void AnElementMovedOnTheScreenStaysThereAndTellsItsOffset()
    {
        var box = new Panel { Size = new(400, 400), Anchor = Anchor.TopLeft };
        var icon = new Block(0) { Size = new(50, 50), Anchor = Anchor.TopLeft };
        _canvas.Add(box);
        box.Add(icon);

        // Position means the middle of the icon. The offset is measured to its corner, so it
        // becomes 300 - 25 = 275 and 200 - 25 = 175.
        icon.Position = new Vector3(300, 200, 0);
        Loop.Step(0);
        Assert.Equal(new Vector2(275, 175), icon.Offset);

        // A larger parent takes it along by its anchor only.
        box.Offset = new Vector2(100, 0);
        box.Size = new Vector2(800, 400);
        Loop.Step(0);
        // The 100 of the parent's offset are added to 300. Doubling the parent's width adds
        // nothing, as the icon hangs on the left edge.
        Assert.Equal(new Vector3(400, 200, 0), icon.Position);
    }

    [Fact]
    public void MovingOntoAnotherParentChangesNothingOnTheScreen()
    {
        // The half scale makes the move harder: the canvas is not scaled, so the icon has to take
        // that scale along to look the same.
        var small = new Panel { Size = new(400, 400), Anchor = Anchor.TopLeft, LocalScale = new(0.5f) };
        var icon = new Block(0) { Size = new(50, 50), Anchor = Anchor.Right };
        small.Add(icon);
        _canvas.Add(small);
        Loop.Step(0);
        var before = icon.ScreenRect;

        icon.MoveOnto(_canvas);
        Loop.Step(0);
        Assert.Equal(before, icon.ScreenRect);

        icon.MoveOnto(small);
        Loop.Step(0);
        Assert.Equal(before, icon.ScreenRect);
        // Back on its first parent, no remainder of the two moves may stay in the offset.
        Assert.Equal(Vector2.Zero, icon.Offset);
    }

    [Fact]
    public void GroupsPlaceTheirActiveChildren()
    {
        Block Cell() => new(0) { Size = new(100, 50) };
        Block first = Cell(), hidden = Cell(), last = Cell();
        hidden.Active = false;
        var column = new Column { Gap = 10, Padding = 20, Anchor = Anchor.TopLeft, Children = { first, hidden, last } };
        var five = Enumerable.Range(0, 5).Select(_ => Cell()).ToArray();
        // Five cells in rows of four leave one for the second row, and it is centred: the grid is
        // 4 * 100 + 3 * 20 = 460 wide, so the cell starts at (460 - 100) / 2 = 180.
        var grid = new Grid(4) { CellSize = new(100, 100), Gap = new(20), Anchor = Anchor.BottomLeft, Children = { five } };
        _canvas.Add(column);
        _canvas.Add(grid);
        Loop.Step(0);

        // The inactive cell takes neither room nor gap: 20 + 50 + 10 + 50 + 20 = 150 high, with
        // the last cell at 20 + 50 + 10 = 80.
        Assert.Equal(new Rect(0, 0, 140, 150), column.ScreenRect);
        Assert.Equal(new Rect(20, 80, 100, 50), last.ScreenRect);
        Assert.Equal(new Rect(180, 1820, 100, 100), five[4].ScreenRect);
    }

    /// A player may have any name. Only what no font of the game has is looked for elsewhere.
    [Fact]
    public void NamesInOtherLettersAreReadable()
    {
        var asked = new List<string>();
        Platform.FindFont = letter =>
        {
            asked.Add(letter.ToString());
            return new ForeignFont();
        };
        var letters = TextLayout.Break("Жук Ελένη\n小\u2764\ufe0f", TextStyle.Body).Glyphs.ToArray();
        // By font convention glyph 0 is the sign for a missing letter, so no visible letter may
        // have it. The foreign font answers 7 and passes.
        Assert.All(letters.Where(static glyph => glyph.IsVisible), static glyph => Assert.NotEqual(0, glyph.Index));
        // Neither the line break nor the variation selector after the heart may set off a search
        // for a font.
        Assert.Equal(["小", "\u2764"], asked);
        Assert.Equal(12, letters.Length);
    }

    [Fact]
    public void TextBreaksBetweenWordsAndShrinksWhenAsked()
    {
        const string Text = "Long texts break where there is <color=#ff0000>no more</color> room";
        var label = new Label(Text) { Width = 400 };
        var tight = new Label("Unbreakable") { Size = new(100, 40), SmallestSize = 5 };
        _canvas.Add(label);
        _canvas.Add(tight);
        Loop.Step(0);

        var letters = label.Letters;
        // Puts the lines together again from the glyphs. The colour tags must be gone from them,
        // and the space at a break stays at the end of its line.
        string[] lines = [.. letters.Glyphs.ToArray().GroupBy(glyph => glyph.Line).Select(line => string.Concat(line.Select(glyph => glyph.Letter)))];
        Assert.Equal("Long texts break where there is no more room", string.Concat(lines));
        Assert.All(lines[..^1], line => Assert.EndsWith(" ", line));
        Assert.InRange(letters.Size.X, 200, 400);
        Assert.Equal(lines.Length * letters.LineHeight, label.Height, 0.01f);
        // The space between the two coloured words is not visible and so drops out.
        Assert.Equal("nomore", string.Concat(letters.Glyphs.ToArray().Where(glyph => glyph.Colour != null && glyph.IsVisible).Select(glyph => glyph.Letter)));

        Assert.Equal(1, tight.Letters.LineCount);
        // The word has shrunk just enough to fit the 100 of width. The lower bound shows that it
        // did not fall straight to the smallest size.
        Assert.InRange(tight.Letters.Size.X, 80, 101);
    }

    private sealed class ForeignFont : IFont
    {
        public ushort Glyph(System.Text.Rune letter) => 7;

        public float Advance(ushort glyph) => 1;
    }
}

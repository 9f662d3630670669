/*
 * Draws a small interface through InterfaceRenderer into memory and judges the bytes. Most tests
 * build a Canvas under the active scene and pass it to Check, which compares a renderer that has
 * drawn it many times with a new one. Draw is the one way to a picture: it steps the game loop by
 * a sixtieth of a second, then draws, so taking a picture also moves time on. The remaining tests
 * look at single pixels or at the log.
 */
using System.Numerics;
using SkiaSharp;

namespace Scurry.Desktop.Tests;

/// Elements are painted once and put together into larger pictures when they rest: nobody may see when.
public sealed class InterfacePictureTests : TestGame
{
    [Fact]
    public void RestingLooksLikeMoving()
    {
        using var renderer = new InterfaceRenderer(null, Platform.Assets);
        var clock = new Label("24:59") { Style = TextStyle.Title };
        var button = new Button("Refill") { Anchor = Anchor.Bottom, Offset = new Vector2(0, -60) };
        var list = new ScrollView { Size = new Vector2(600, 300), Offset = new Vector2(0, -220), Children = { Enumerable.Range(1, 9).Select(number => new Button($"{number}")) } };
        var popup = new PopupFrame("Hearts", () => { }) { list, clock, button };
        popup.PopsIn = false;
        new Canvas(100) { popup, new Picture("coin") { Anchor = Anchor.TopLeft, Fill = 0.3f } }.Object.Parent = Loop.Scenes.Active;
        // The same renderer goes through each Check below, so what it kept from one state must not
        // show in the next: new words, alpha and style, scrolling and order, a destroyed label, a
        // moved popup.
        Check(renderer);

        clock.Text = "24:58";
        Check(renderer);
        button.Alpha = 0.5f;
        button.Style = ButtonStyle.Red;
        Check(renderer);
        list.ScrollPosition = new Vector2(0, 120);
        clock.SendToBack();
        Check(renderer);
        clock.Object.Destroy();
        popup.Offset = new Vector2(20, 40);
        Check(renderer);

        // Between two pixels of this window.
        button.Offset += Vector2.One;
        // The design is 1080 wide and the window 540, so an offset of 1 is half a pixel.
        Check(renderer);
    }

    [Fact]
    public void WhatComesBackInALargerWindowIsSharp()
    {
        // The title is painted at 135 by 240, then hidden while the window grows fourfold to 540
        // by 960. Check shows whether the small painting is still used when the title returns.
        using var renderer = new InterfaceRenderer(null, Platform.Assets);
        var title = new Label("Hearts") { Style = TextStyle.Title };
        new Canvas(1) { title }.Object.Parent = Loop.Scenes.Active;
        Draw(renderer, 135, 240);
        title.Active = false;
        Draw(renderer);
        title.Active = true;
        Check(renderer);
    }

    [Theory]
    [InlineData(300, 160)]
    [InlineData(90, 240)]
    public void ShadesReachTheWindowsEdgesAndWhatWaitsAboveTheScreenStaysHidden(int width, int height)
    {
        using var renderer = new InterfaceRenderer(null, Platform.Assets);
        new Canvas(1)
        {
            new Shade { Colour = 0x0000ff },
            new Block(0xff0000) { Size = new Vector2(1080, 400), Anchor = Anchor.Top, Offset = new Vector2(0, -200) },
        }.Object.Parent = Loop.Scenes.Active;
        Loop.Step(1);
        byte[] picture = Draw(renderer, width, height);
        // Pixels are four bytes, red first, so index 2 is the blue of the first pixel and ^2 that
        // of the last. Both corners lie outside the frame.
        Assert.True(picture[2] > 100 && picture[^2] > 100);

        var frame = PictureFrame.Fit(width, height);
        // For 300 by 160 the frame is 90 wide and starts at column 105, row 0, so the first red
        // pixel is number 105. For 90 by 240 it starts at row 40, and 40 * 90 = 3600. Red showing
        // above the frame would give a smaller number.
        Assert.Equal(frame.Y, FirstRed(picture) / width);
        Assert.Equal(frame.X, FirstRed(picture) % width);
    }

    [Theory]
    [InlineData("")]
    [InlineData("no picture at all")]
    public void APictureThatCannotBeReadIsLeftOut(string content)
    {
        // Written before the Assets are made with this folder as their second one, whose files win
        // over the built-in coin.
        Platform.Data.WriteText("Pictures/coin.png", content);
        using var renderer = new InterfaceRenderer(null, new Assets(Machine.BuiltInAssets, Platform.Data.Path));
        new Canvas(1) { new Picture("coin") }.Object.Parent = Loop.Scenes.Active;
        Loop.Step(1);
        Draw(renderer);

        Assert.Single(LogLines, static line => line.Text.Contains("no picture \"coin\""));
    }

    /// <summary>
    /// Gives the number of the pixel, not of the byte, counted row by row, or -1 if none is red.
    /// </summary>
    private static int FirstRed(byte[] picture) => Array.FindIndex([.. picture.Chunk(4)], static pixel => pixel[0] > 200);

    /// What a renderer draws that has seen it all agrees with one that sees it for the first time.
    private void Check(InterfaceRenderer renderer)
    {
        for (int i = 0; i < 12; i++)
            Draw(renderer);

        // The elements carry what was painted in Drawn. It is taken away so that the new renderer
        // must paint for itself, and given back afterwards so that the caller can go on with its
        // own renderer.
        byte[] rested = Draw(renderer);
        var seen = Loop.Scenes.All<UiElement>().Select(static element => (Element: element, element.Drawn)).ToArray();
        foreach (var (element, _) in seen)
            element.Drawn = null;

        using var fresh = new InterfaceRenderer(null, Platform.Assets);
        Draw(fresh);
        byte[] first = Draw(fresh);
        foreach (var (element, drawn) in seen)
            element.Drawn = drawn;

        // Two empty pictures would agree as well, so something must have been drawn.
        Assert.Contains(first, value => value != 0);
        // Counts colour bytes, not pixels; a difference of up to 24 out of 255 passes.
        int different = first.Zip(rested).Count(pair => Math.Abs(pair.First - pair.Second) > 24);
        Assert.Equal(0, different);
    }

    private byte[] Draw(InterfaceRenderer renderer, int width = 540, int height = 960)
    {
        Loop.Step(1 / 60f);
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear();
        renderer.Draw(surface.Canvas, width, height);
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        // The span points into memory that the image and surface own, so it is copied before they
        // are disposed.
        return pixels.GetPixelSpan().ToArray();
    }
}

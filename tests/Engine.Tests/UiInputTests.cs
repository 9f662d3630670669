/*
 * Checks which part of the interface receives taps, drags and keys, and what is left for the world
 * behind it. The tests build canvases, put them into the scene with Show and take a step of zero
 * length, which lays them out without time passing. Then the driver sends input at positions on a
 * 1080 by 1920 screen. Tappable buttons write their names into the shared list _taps, so its
 * content and order tell who was reached.
 */
using System.Numerics;

namespace Scurry.Engine.Tests;

public sealed class UiInputTests : TestGame
{
    private readonly List<string> _taps = [];

    [Fact]
    public void TheTopmostLayerGetsTheTap()
    {
        Show(new Canvas(100) { Tappable("above") });
        var low = Tappable("below");
        // Both buttons lie in the middle, and "beside" covers "below" because it was added later.
        // "below" can thus be reached only once it is lifted.
        Show(new Canvas(50) { low, Tappable("beside") });
        Loop.Step(0);
        Tap();
        Assert.Equal(["above"], _taps);

        // A canvas of its own lifts one element over everything, until it goes again.
        Driver.Wait(0.5f);
        // The order 1001 beats the 100 of the upper canvas, so this one button comes out on top
        // without its neighbour. Destroying the canvas puts it back under both.
        var lift = low.Object.Add(new Canvas { Override = true, Order = 1001 });
        Tap();
        lift.Destroy();
        Driver.Wait(0.5f);
        Tap();
        Assert.Equal(["above", "below", "above"], _taps);
    }

    [Fact]
    public void FadeGroupsStopTapsOrLetThemThrough()
    {
        var above = Tappable("above");
        var group = above.Object.Add(new FadeGroup());
        // "above" comes second and so lies over "below", at the same place.
        Show(new Canvas(50) { Tappable("below"), above });
        Loop.Step(0);

        // The group no longer reacts but still swallows the tap, so nothing below is reached. With
        // TakesTaps off as well, the tap passes through to the button underneath.
        group.Interactable = false;
        Tap();
        Assert.Empty(_taps);

        group.TakesTaps = false;
        Tap();
        Assert.Equal(["below"], _taps);
    }

    [Theory]
    [InlineData(98, true)]
    [InlineData(115, false)]
    public void AButtonCountsUpToItsEdgeHoweverLongItIsHeld(float fromCentre, bool isTapped)
    {
        Show(new Canvas(50) { Tappable("button") });
        Loop.Step(0);
        // The button is 200 high around 960, so its lower edge is at 1060. The press at 1058 is
        // just inside. Letting go at 1058 counts, while 960 + 115 = 1075 is outside and does not.
        Driver.Drag(new(540, 1058), new(540, 960 + fromCentre));
        Assert.Equal(isTapped, _taps.Count == 1);
    }

    [Fact]
    public void ADoubleClickIsForOneButtonOnly()
    {
        int world = 0;
        // Counts the presses that get past the interface to the world.
        Platform.Input.Pointer += pointer => world += pointer.Action == PointerAction.Down ? 1 : 0;
        var below = new Canvas(50) { Tappable("below") };
        var above = new Canvas(100);
        above.Add(new Button(() => Leave(above)) { Size = new(300, 200) });
        Show(below);
        Show(above);
        Loop.Step(0);
        Tap();
        // The first tap closes the upper canvas, so this one falls on "below", which now lies
        // free. It must not count there, as it belongs to a quick pair begun on another button.
        // After half a second a pair counts twice on the same button.
        Tap();
        Assert.Equal(["left"], _taps);

        Driver.Wait(0.5f);
        Tap();
        Tap();
        Assert.Equal(["left", "below", "below"], _taps);

        Leave(below);
        // Comes right after the canvas has gone and reaches nobody, not even the world. The same
        // tap half a second later does.
        Tap();
        Assert.Equal(0, world);
        Driver.Wait(0.5f);
        Tap();
        Assert.Equal(1, world);

        void Leave(Canvas canvas)
        {
            _taps.Add("left");
            canvas.Object.Active = false;
        }
    }

    [Fact]
    public void WhatTheInterfaceLeavesBelongsToTheWorld()
    {
        var world = new List<Vector2>();
        Platform.Input.Pointer += pointer => world.Add(pointer.Position);
        Show(new Canvas(50) { new Label("Only text"), new Panel { Size = new(200), Anchor = Anchor.TopLeft } });

        Driver.Tap(100, 100);
        Assert.Empty(world);
        Driver.Tap(540, 960);
        // The panel kept the tap in its corner, while text takes none. The one tap that got
        // through arrives as two pointer events.
        Assert.Equal(2, world.Count);
    }

    [Fact]
    public void AListGlidesSpringsBackAndDoesNotPressItsButtons()
    {
        var list = new ScrollView { Size = new(600, 800) };
        for (int i = 0; i < 20; i++)
            list.Add(Tappable($"{i}"));

        Show(new Canvas(50) { list });
        Loop.Step(0);

        // Pulls the content 300 up within 0.15 s, fast enough to glide on after the release. The
        // list should be near 300 when let go and come to rest at least 100 further, without any
        // of the buttons under the finger being pressed.
        Driver.Drag(new Vector2(540, 1200), new Vector2(540, 900), 0.15f);
        float released = list.ScrollPosition.Y;
        Driver.Wait(3);
        float rested = list.ScrollPosition.Y;
        Driver.Wait(1);
        Assert.InRange(released, 250, 350);
        Assert.True(rested > released + 100, $"It stopped at {rested}, let go at {released}.");
        Assert.Equal(rested, list.ScrollPosition.Y, 1f);
        Assert.Empty(_taps);

        list.NormalisedPosition = 0;
        // Pulls down from the very beginning, so the position goes below 0. It has to spring back
        // to exactly 0 within a second.
        Driver.Drag(new Vector2(540, 700), new Vector2(540, 1100));
        Assert.True(list.ScrollPosition.Y < -20);
        Driver.Wait(1);
        Assert.Equal(0, list.ScrollPosition.Y);
    }

    [Fact]
    public void ATextFieldIsWrittenIn()
    {
        string sent = "";
        var field = new TextField("Name", text => sent = text) { LongestText = 12 };
        Show(new Canvas(50) { field });
        Loop.Step(0);
        Driver.Type("lost");
        Assert.Equal("", field.Text);

        Tap();
        Assert.True(Platform.Input.WantsText);
        // The fox is two chars in a .NET string. The first Backspace takes the x and the second
        // must take the whole fox, not half of it.
        Driver.Type("Ada 🦊x");
        Driver.Press("Backspace");
        Driver.Press("Backspace");
        Assert.Equal("Ada ", field.Text);

        // Cuts "Ada " and leaves the field empty. After "Bo" and Home, pasting gives "Ada Bo" with
        // the caret behind the space. Shift and Left select that space, and the dash replaces it.
        Driver.Press("A", control: true);
        Driver.Press("X", control: true);
        Driver.Type("Bo");
        Driver.Press("Home");
        Driver.Press("V", control: true);
        Driver.Press("Left", shift: true);
        Driver.Type("-");
        Assert.Equal("Ada-Bo", field.Text);

        // Six characters are there already, so six more fit and the rest is dropped.
        Driver.Type("far too long to fit");
        Assert.Equal(12, field.Text.Length);
        Driver.Press("Return");
        Assert.Equal(field.Text, sent);

        Driver.Tap(20, 20);
        Assert.False(Platform.Input.WantsText);
    }

    [Fact]
    public void OnlyWhatCanBeSeenIsRead()
    {
        // The three labels cover the cases: one hidden behind the popup in the middle, one in
        // plain sight at the top, and one wholly transparent.
        Show(new Canvas(50) { new Label("Covered"), new Label("Free") { Anchor = Anchor.Top }, new Label("Faded") { Alpha = 0, Anchor = Anchor.Bottom } });
        Show(new Canvas(100) { new PopupFrame("Title") { new Button("Go") { Anchor = Anchor.Bottom } } });
        Loop.Step(0);

        Assert.Equal(["Free", "Title", "Go"], Driver.Texts.Select(text => text.Text));
        Assert.True(Driver.Find("Go")!.Value.IsButton);
    }

    /// <summary>
    /// Without an anchor the button sits in the middle, covering 390 to 690 across and 860 to 1060
    /// down, which is where Tap aims.
    /// </summary>
    private Button Tappable(string name) => new(() => _taps.Add(name)) { Size = new(300, 200) };

    private void Show(Canvas canvas) => canvas.Object.Parent = Loop.Scenes.Active;

    private void Tap() => Driver.Tap(540, 960);
}

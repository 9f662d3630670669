/*
 * Checks the step between world and screen, hits and blasts on colliders, and the sorting of
 * models into resting and moving ones. Place puts a component into the scene at a given position,
 * and the tests then ask the camera, Collider or Stillness about it. The camera looks down at 60
 * degrees without perspective, so a world unit has the same size on the screen wherever it lies.
 * Stillness is given its clock by hand and remembers the models between updates, so its updates
 * must come in order of time.
 */
using System.Numerics;

namespace Scurry.Engine.Tests;

public sealed class WorldTests : TestGame
{
    private static readonly Shape _toy = new("Toy", static mesh => mesh.Box(1, 1, 1));

    private SceneObject Scene => Loop.Scenes.Active;

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(3.5f, 0, -4)]
    [InlineData(-2, 1.25f, 9)]
    public void AScreenPointLeadsBackToItsPlace(float x, float y, float z)
    {
        var camera = Place(new WorldCamera { Size = 8 }, new Vector3(3.5f, 20, -14.785f));
        var place = new Vector3(x, y, z);
        var screen = camera.ToScreen(place);
        // A point on the screen stands for a whole line in the world, so the height has to be
        // given to get one place back.
        AssertNear(place, camera.ToWorld(screen, height: y));

        // One unit up the board is less of the screen than one unit across, and upwards.
        Assert.Equal(1920 / 16f, camera.ToScreen(place + Vector3.UnitX).X - screen.X, 0.01f);
        // Size is half the height seen, so 16 units fill 1920 and one unit is 120 pixels. Along
        // the board the slant shortens it by sin 60° = 0.866 to about 104, negative because the
        // screen counts downwards.
        Assert.Equal(-1920 / 16f * 0.866f, camera.ToScreen(place + Vector3.UnitZ).Y - screen.Y, 0.1f);
    }

    [Fact]
    public void AThingCoversThePartOfTheScreenThatItsPartsDo()
    {
        // Gives 1920 / 19.2 = 100 pixels to the unit.
        var camera = Place(new WorldCamera { Size = 960 / 100f }, new Vector3(0, 20, -11.547f));
        var box = Place(new Model(_toy, Colour.White), Vector3.Zero);
        var lid = Place(new Model(_toy, Colour.White) { LocalScale = new(2, 1, 1) }, new Vector3(3, 0, 0));
        lid.Object.Parent = box;
        // The box begins at -0.5, which is 540 - 50 = 490 on the screen. The lid, twice as wide,
        // ends at 3 + 1 = 4, so the whole is 4.5 units or 450 wide. The height is the slanted top,
        // 0.866, plus the slanted front, 0.5.
        var covered = camera.ToScreen(WorldBox.Around(box)!.Value);
        AssertNear(new Vector3(490, 450, 0), new Vector3(covered.X, covered.Width, 0));
        Assert.Equal(100 * (MathF.Sqrt(0.75f) + 0.5f), covered.Height, 0.1f);
        // A camera has no part that takes up room, so there is no box at all rather than an empty
        // one.
        Assert.Null(WorldBox.Around(camera));
    }

    [Fact]
    public void ATapFindsTheNearestThingOnItsLayer()
    {
        var camera = Place(new WorldCamera { Size = 8 }, new Vector3(0, 20, -11.547f));
        var hole = Place(new BoxCollider { Size = new Vector3(2, 0.2f, 2) }, Vector3.Zero);
        var person = Place(new SphereCollider { Radius = 0.3f }, new Vector3(0, 1, 0));
        var farAway = Place(new SphereCollider(), new Vector3(5, 0, 5));
        // Aimed at the middle of the person, this ray goes on into the hole beneath, so both lie
        // on it and the nearer must win.
        var ray = camera.RayThrough(camera.ToScreen(new Vector3(0, 1, 0)));
        Assert.Same(person, Collider.Hit(ray)?.Collider);

        person.Object.Layer = Layers.Interface;
        Assert.Same(hole, Collider.Hit(ray, Layers.Default, Layers.Highlighted)?.Collider);
        Assert.Null(Collider.Hit(ray, Layers.Highlighted));

        // Turned and stretched boxes are hit where they are seen.
        hole.LocalRotation = Turn.Degrees(0, 45, 0);
        // Turned by 45 degrees, the square reaches 1.41 along x, so 1.3 is now inside. The point
        // (0.9, 0.9) is 1.27 from the middle, where the edge is just 1 away, so it is now outside.
        // Unturned, both answers would be the other way round.
        Assert.NotNull(Collider.Hit(camera.RayThrough(camera.ToScreen(new Vector3(1.3f, 0.1f, 0)))));
        Assert.Null(Collider.Hit(camera.RayThrough(camera.ToScreen(new Vector3(0.9f, 0.1f, 0.9f)))));
        Assert.Same(farAway, Collider.Hit(camera.RayThrough(camera.ToScreen(farAway.Position)))?.Collider);
        farAway.Object.Active = false;
        Assert.Null(Collider.Hit(camera.RayThrough(camera.ToScreen(farAway.Position))));
    }

    [Fact]
    public void ABlastReachesWhatItTouches()
    {
        var near = Place(new SphereCollider { Radius = 0.5f }, new Vector3(3, 0, 0));
        var box = Place(new BoxCollider { Size = new Vector3(4, 1, 1) }, new Vector3(0, 0, 4));
        Place(new SphereCollider { Radius = 0.5f }, new Vector3(0, 0, -9));
        // What counts is the nearest surface, not the middle: the sphere begins at 3 - 0.5 = 2.5
        // and the box at 4 - 0.5 = 3.5. Doubling the sphere's scale brings it to 3 - 1 = 2.
        Assert.Equal([near], Collider.Within(Vector3.Zero, 2.6f));
        Assert.Equal([near, box], Collider.Within(Vector3.Zero, 3.6f));
        near.LocalScale = new Vector3(2);
        Assert.Equal([near], Collider.Within(Vector3.Zero, 2.1f));
    }

    [Fact]
    public void WhatMovesLeavesTheStillPictureAndComesBackWhenItRests()
    {
        var models = Enumerable.Range(0, 50).Select(i => Place(new Model(_toy, Colour.White), new Vector3(i * 2, 0, 0))).ToList();
        var stillness = new Stillness();
        stillness.Update(models, 0);
        Assert.Equal((50, 0), (stillness.Resting.Count, stillness.Moving.Count));

        // Only its own place is out of date, not the whole board.
        var lid = models[7];
        lid.Position += Vector3.UnitY;
        stillness.Update(models, 0.1);
        Assert.Equal([lid], stillness.Moving);
        // The changed region begins half a unit left of the model's middle at 7 * 2 = 14, so it
        // covers this one model.
        Assert.Equal(14, Assert.Single(stillness.Changed).Lowest.X + 0.5f, 0.01f);

        // The lid has not moved since the last update but still counts as moving: it must keep
        // still for a while before it rests again.
        stillness.Update(models, 0.2);
        Assert.Equal([lid], stillness.Moving);
        Assert.Empty(stillness.Changed);

        stillness.Update(models, 1);
        Assert.Empty(stillness.Moving);
        // Coming to rest changes the still picture once more, now at the raised place, whose top
        // is at 1 + 0.5 = 1.5.
        Assert.Equal(1.5f, Assert.Single(stillness.Changed).Highest.Y, 0.6f);

        models.Remove(lid);
        stillness.Update(models, 1.1);
        // A model that is taken away leaves a region to be drawn anew, just as a moved one does.
        Assert.Single(stillness.Changed);
        Assert.Equal(49, stillness.Resting.Count);
    }

    [Fact]
    public void ARimRestsWhileItsColoursRunRoundUnlessItLeans()
    {
        var upright = Place(new Model(_toy, Colour.White) { Pattern = Pattern.TwoColours }, Vector3.Zero);
        var leaning = Place(new Model(_toy, Colour.White) { Pattern = Pattern.TwoColours, LocalRotation = Turn.Degrees(20, 0, 0) }, Vector3.UnitX * 4);
        var stillness = new Stillness();
        stillness.Update([upright, leaning], 0);
        stillness.Update([upright, leaning], 1);
        Assert.Equal([upright, leaning], stillness.Resting);
        Assert.Empty(stillness.Turning);

        // Only the spin changes, not the place. The upright model may go on resting and is listed
        // as turning, while the one tilted by 20 degrees has to count as moving.
        upright.Spin = leaning.Spin = 0.1f;
        stillness.Update([upright, leaning], 1.1);
        Assert.Equal([upright], stillness.Resting);
        Assert.Equal([upright], stillness.Turning);
        Assert.Equal([leaning], stillness.Moving);
    }

    /// <summary>
    /// The parent is set before the position, so the place given is the one the component has
    /// within the scene.
    /// </summary>
    private T Place<T>(T component, Vector3 at) where T : Component
    {
        component.Object.Parent = Scene;
        component.Position = at;
        return component;
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} instead of {expected}");
}

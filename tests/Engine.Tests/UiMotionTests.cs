/*
 * Checks animators, which play named motions and raise events on the way, and emitters, whose
 * particles fly to a goal or vanish with their page. Each test places its objects in the active
 * scene, lets the driver pass some time, and compares the events, positions or counts that result.
 */
namespace Scurry.Engine.Tests;

public sealed class UiMotionTests : TestGame
{
    [Fact]
    public void AnAnimatorPlaysQueuesAndTellsWhatHappens()
    {
        var lid = new SceneObject("Lid", Loop.Scenes.Active);
        var happened = new List<string>();
        var animator = new Animator(
            new Motion("open", 1).MoveY(lid, (0, 0), (1, 10)).Raise(0, "begin").Raise(0.5f, "burst"),
            new Motion("breathe", 0.5f, loops: true).MoveY(lid, (0, 10), (0.25f, 12), (0.5f, 10)).Raise(0.25f, "breath"))
            .On("touch", to: "open", from: "breathe");
        animator.Happened += happened.Add;
        lid.Add(animator);

        var opened = animator.Play("open");
        animator.Queue("breathe");
        // At 0.9 s "open" has passed its events at 0 and 0.5 but not its end at 1, so the queued
        // motion still waits.
        Driver.Wait(0.9f);
        Assert.Equal(["begin", "burst"], happened);
        Assert.False(opened.IsCompleted);

        // Now at 1.8 s, "breathe" has run for about 0.8 s. With a length of 0.5 it passes its
        // event at 0.25 and again at 0.75.
        Driver.Wait(0.9f);
        Assert.True(opened.IsCompleted);
        Assert.Equal("breathe", animator.Current);
        Assert.Equal(["begin", "burst", "breath", "breath"], happened);

        animator.Trigger("touch");
        // The trigger switches at once: the lid is at the start of "open" before any further step.
        Assert.Equal(("open", 0f), (animator.Current, lid.LocalPosition.Y));
        Driver.Wait(0.5f);
        animator.Freeze();
        Driver.Wait(1);
        // Frozen halfway from 0 to 10, the lid stays near 5 for a whole second. The tolerance
        // allows for a frame more or less.
        Assert.Equal(5, lid.LocalPosition.Y, 0.2f);
    }

    [Fact]
    public void AttractedParticlesArriveOnceEach()
    {
        int arrived = 0;
        var goal = new Block(0) { Size = new(10), Anchor = Anchor.TopLeft };
        var coins = new Emitter(ParticleStyle.Pour("coin")) { Attractor = goal, EndsWhenEmpty = true };
        coins.Arrived += () => arrived++;
        new Canvas(50) { goal, coins }.Object.Parent = Loop.Scenes.Active;
        coins.Burst(12);

        Driver.Wait(1.5f);
        Assert.Equal(12, arrived);
        // Once the last particle has arrived, EndsWhenEmpty removes the emitter's object.
        Assert.False(coins.Object.Exists);
    }

    [Fact]
    public void WhatWasInTheAirWhenAPageClosedIsGoneWhenItOpens()
    {
        var page = new Canvas(50) { new Emitter(ParticleStyle.Sparkle).Burst(12), new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(12) };
        page.Object.Parent = Loop.Scenes.Active;
        Driver.Wait(0.1f);
        page.Active = false;
        page.Active = true;

        // Closing the page ends the second emitter, since it has run empty, so Single finds just
        // the first, with no particles left.
        Assert.True(page.OfType<Emitter>().Single().Particles.IsEmpty);
    }
}

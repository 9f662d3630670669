/*
 * Checks how tweens and sequences move values over time, how they end, and the easing curves and
 * paths they can follow. Most tests start a tween through Rise, which writes into the shared field
 * _value, step the loop by a known time and compare the value with what that time should give.
 * Rise names _box as its target, so stopping or destroying what belongs to _box reaches those
 * tweens too. Callbacks are counted and tasks looked at to tell a finished tween from a stopped
 * one.
 */
using System.Numerics;

namespace Scurry.Engine.Tests;

public sealed class TweenTests : TestGame
{
    private readonly SceneObject _box;
    private float _value;

    public TweenTests() => _box = new SceneObject("Box", Loop.Scenes.Active);

    [Fact]
    public void GoesBackAndForthAndEndsWhereItBegan()
    {
        int ends = 0;
        // Two loops with yoyo are one way up and one way down, so the whole lasts 0.5 + 1 + 1 =
        // 2.5 s. Steps of 0.5 s give 0 at the end of the delay, then 0.5, 1, 0.5 and 0, and the
        // sixth step changes nothing more.
        Rise(1).After(0.5f).Loop(2, yoyo: true).Then(() => ends++);

        Assert.Equal([0, 0.5f, 1, 0.5f, 0, 0], Steps(6, 0.5f), (a, b) => MathF.Abs(a - b) < 1e-4f);
        Assert.Equal(1, ends);
    }

    /// Sixty uneven steps do not add up to exactly one second.
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1)]
    [InlineData(2.7f)]
    public void MeetsItsEndExactly(float seconds)
    {
        Tween.Move(_box, new Vector3(0.1f, 7, 3), seconds, Ease.OutBack);
        // The extra frame carries the time past the end even if the frame times add up to slightly
        // less than the duration. The comparison after it is exact, so the last value has to be
        // the goal itself and not a result of the curve.
        Driver.Wait(seconds + Driver.FrameLength);
        Assert.Equal(new Vector3(0.1f, 7, 3), _box.Position);
    }

    [Fact]
    public void StopsWhereItIsOrAtItsEnd()
    {
        int ends = 0;
        var first = Rise(1).Then(() => ends++);
        Loop.Step(0.25f);
        first.Stop();
        // A plain Stop leaves the value at 0.25 and skips the Then callback, yet the task
        // completes, so nobody awaiting it hangs.
        Assert.Equal((0.25f, 0, true), (_value, ends, first.AsTask().IsCompleted));

        var second = Rise(1).Then(() => ends++);
        var end = second.AsTask();
        // With complete set, the tween jumps to its end value and runs its callback, although no
        // step was taken since it began.
        Tween.StopAll(_box, complete: true);
        Assert.Equal((1f, 1, true), (_value, ends, end.IsCompleted));
    }

    [Fact]
    public void EndsWithItsTarget()
    {
        var moving = Tween.Move(_box, Vector3.One, 1).AsTask();
        var glow = _box.Add(new Lamp());
        var fading = Tween.Fade(glow, 1, 1).AsTask();
        glow.Destroy();
        // The lamp is gone but its object is not, so the fade ends while the move goes on. Alpha
        // is still 0 at the end because the fade lost its target before its first step.
        Loop.Step(0.1f);
        Assert.Equal((false, true), (moving.IsCompleted, fading.IsCompleted));
        _box.Destroy();
        Loop.Step(0.1f);
        Assert.True(moving.IsCompleted);
        Assert.Equal(0, glow.Alpha);
    }

    [Fact]
    public void StandsStillWithTheTimeUnlessUnscaled()
    {
        float unscaled = 0;
        Rise(1);
        Tween.Value(0, 1, 1, value => unscaled = value, Ease.Linear).Unscaled();
        Time.Scale = 0;
        Loop.Step(0.5f);
        Assert.Equal((0f, 0.5f), (_value, unscaled));
    }

    [Fact]
    public void SequencesRunTheirPartsAtTheirTimes()
    {
        var calls = new List<string>();
        float other = 0;
        // Join starts together with the part appended before it, so both begin at 0. The wait then
        // reaches from 1 to 1.5 s, Call lands at 1.5 s, and CallAt takes a time counted from the
        // beginning and adds no length.
        var sequence = new Sequence(_box)
            .Append(Rise(1))
            .Join(Tween.Value(0, 2, 0.5f, value => other = value, Ease.Linear))
            .Wait(0.5f)
            .Call(() => calls.Add("end"))
            .CallAt(0.5f, () => calls.Add("half"));
        Assert.Equal(1.5f, sequence.CurrentLength);
        sequence.Loop(2);

        Loop.Step(0.25f);
        Assert.Equal((0.25f, 1f), (_value, other));
        // The clock is now at 1.25 s: both values have reached their ends and "half" has been
        // passed. The next step leads to 1.75 s, which is 0.25 s into the second round, after
        // "end" at 1.5 s. The last step passes the full 3 s.
        Loop.Step(1);
        Assert.Equal((1f, 2f), (_value, other));
        Assert.Equal(["half"], calls);
        Loop.Step(0.5f);
        Assert.Equal(0.25f, _value, 1e-4);
        Assert.Equal(["half", "end"], calls);
        Loop.Step(2);
        Assert.Equal(["half", "end", "half", "end"], calls);
        Assert.False(sequence.IsRunning);
    }

    [Fact]
    public void SequencesInSequencesRunAgainWithTheirLoops()
    {
        int calls = 0;
        // A round is 1 s of rising and 1 s of waiting, so three rounds take 6 s. The inner call
        // must come once per round, which needs the inner sequence to be rewound.
        new Sequence().Append(new Sequence().Append(Rise(1)).Call(() => calls++)).Wait(1).Loop(3);
        Driver.Wait(6.1f);
        Assert.Equal(3, calls);
    }

    [Fact]
    public void AFaultInACallbackHoldsNobodyUp()
    {
        ExpectError("no hat");
        int calls = 0;
        static void Fail() => throw new InvalidOperationException("no hat");
        var failing = Rise(1).Then(Fail).AsTask();
        var sequence = new Sequence(_box).Unscaled().Call(Fail).Wait(0.5f).Call(() => calls++).AsTask();
        // One step covers the whole of both: the tween's second and the sequence's half second.
        // Each has a callback that throws, and still both complete and the later call in the
        // sequence runs.
        Loop.Step(1);
        Assert.Equal((true, true, 1), (failing.IsCompleted, sequence.IsCompleted, calls));
    }

    [Fact]
    public void StoppingASequenceEndsTheWaitForItsParts()
    {
        var part = Rise(1);
        var end = part.AsTask();
        new Sequence().Append(part).Stop();
        Assert.True(end.IsCompleted);
    }

    [Fact]
    public void EveryEaseBeginsAtZeroAndEndsAtOne()
    {
        var eases = typeof(Ease).GetProperties().Where(ease => ease.PropertyType == typeof(Ease)).ToList();
        // Keeps the check below from passing on an empty or nearly empty list, should reflection
        // find no properties.
        Assert.True(eases.Count >= 15);
        Assert.All(eases, property =>
        {
            var ease = (Ease)property.GetValue(null)!;
            Assert.Equal(0, ease.At(0), 1e-5);
            Assert.Equal(1, ease.At(1), 1e-5);
            // Two points 0.0002 apart around the middle may differ by no more than 0.02, so a
            // curve joined from two halves must not jump there.
            Assert.Equal(ease.At(0.4999f), ease.At(0.5001f), 2e-2);
        });
        // An ease nobody chose is not linear: halfway through the time it has covered three
        // quarters of the way.
        Assert.Equal(0.75f, default(Ease).At(0.5f));
    }

    [Fact]
    public void PathsPassTheirPointsAtAnEvenSpeed()
    {
        var corner = new Vector3(4, 0, 0);
        // Measured straight, the legs are 4 + 9 = 13 long, so a hundredth of the way is about
        // 0.13. Legs of unequal length would show if the path gave each the same share of time.
        var path = new RoundedPath([Vector3.Zero, corner, new(4, 0, 9)]);
        var places = Enumerable.Range(0, 101).Select(i => path.At(i / 100f)).ToList();

        Assert.Equal((Vector3.Zero, new Vector3(4, 0, 9)), (places[0], places[^1]));
        Assert.Contains(places, place => Vector3.Distance(place, corner) < 0.1f);
        Assert.All(places.Zip(places.Skip(1)), step =>
            Assert.Equal(path.Length / 100, Vector3.Distance(step.First, step.Second), 0.01));
    }

    private Tween Rise(float seconds) => Tween.Value(0, 1, seconds, value => _value = value, Ease.Linear, _box);

    /// <summary>
    /// Being an iterator, this takes its steps while the caller reads the values, not when it is
    /// called.
    /// </summary>
    private IEnumerable<float> Steps(int count, float seconds)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Step(seconds);
            yield return _value;
        }
    }

    private sealed class Lamp : Component, IHasAlpha
    {
        public float Alpha { get; set; }
    }
}

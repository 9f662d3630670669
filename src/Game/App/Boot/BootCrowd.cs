/*
 * Lays out a disc with a hole and runs figures round it until LeapIn sends them in one by one. The
 * pose decides who moves a figure: Place sets the position while it is Pose.Run, and Leap switches
 * it to Pose.Jump, which hands it over to a tween. LeapIn uses the figures that OnCreated makes,
 * so it must come after creation.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.App;

/// Little people of all colours, running around a hole until they may leap in.
public sealed class BootCrowd : Component
{
    public static readonly Colour Rim = 0xa24cfa;

    private const int People = 16;
    private const float Radius = 3.1f;
    private const float LapSeconds = 5;
    private const float LeapSeconds = 0.5f;

    private static readonly Shape _place = new("Boot place", static mesh => mesh
        .Loft(Disc(4.35f, -0.08f), at: new Vector3(0, -0.45f, 0), colour: 0x8a7cff)
        .Loft(Disc(3.95f, 0.03f), at: new Vector3(0, -0.45f, 0), colour: 0xe9e6ff)
        .Hoop(1.75f, 0.5f, colour: Rim)
        .Hole(1.6f, depth: 3, colour: 0x7a35d0));

    private readonly List<Figure> _running = [];
    private float _turn;

    public void LeapIn(float seconds)
    {
        // Leaves room for the last leap. With 1.2 seconds the step is 0.7 / 16 = 0.044, so the
        // last figure starts at about 0.66 and lands at 1.16.
        float between = (seconds - LeapSeconds) / People;
        for (int i = 0; i < People; i++)
        {
            var figure = _running[i];
            Tween.Delay(i * between, () => Leap(figure), figure);
        }
    }

    protected override void OnCreated()
    {
        Attach(new Model(_place, Colour.White));
        for (int i = 0; i < People; i++)
        {
            // Eight colours go round twice, and the uneven phases keep neighbours out of step.
            var figure = new Figure { Colour = Palette.Of(ColorType.Red + i % 8), Pose = Pose.Run, Phase = (i * 0.37f + 0.1f) % 1, LocalScale = new Vector3(1.25f) };
            Attach(figure);
            _running.Add(figure);
        }

        Place();
    }

    protected override void OnFrame()
    {
        _turn += Time.Delta / LapSeconds;
        Place();
    }

    private void Place()
    {
        for (int i = 0; i < _running.Count; i++)
        {
            var figure = _running[i];
            if (figure.Pose != Pose.Run)
                continue;

            // Figures are spaced a sixteenth of a lap apart. At _turn 0, figure 4 has a quarter
            // turn and stands at x = 3.1, z = 0.
            float angle = ((float)i / People + _turn) * MathF.Tau;
            figure.LocalPosition = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * Radius;
            figure.LocalRotation = Turn.Degrees(0, float.RadiansToDegrees(angle) + 90, 0);
        }
    }

    /// Round, with a soft upper edge.
    private static Ring[] Disc(float radius, float above) =>
    [
        Ring.Round(radius, 0, 0.78f),
        Ring.Round(radius, 0.32f + above),
        Ring.Round(radius - 0.04f, 0.4f + above),
        Ring.Round(radius - 0.12f, 0.42f + above),
    ];

    private void Leap(Figure figure)
    {
        var from = figure.LocalPosition;
        var to = new Vector3(from.X * 0.1f, -3.6f, from.Z * 0.1f);
        figure.Pose = Pose.Jump;
        figure.LocalRotation = Turn.Towards(-from);
        // The added height is zero at both ends and 2 at half way, so the arc still begins at from
        // and ends at to.
        Tween.Run(figure, LeapSeconds, part =>
            figure.LocalPosition = Vector3.Lerp(from, to, part) + Vector3.UnitY * (8 * part * (1 - part)))
            .Then(() => figure.Active = false);
    }
}

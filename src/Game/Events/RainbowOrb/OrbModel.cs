/*
 * Draws a striped ball that sways on a still foot. The static shapes are shared by all orbs;
 * OnCreated attaches a model of each, and OnFrame turns the ball alone.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Events.RainbowOrb;

/// All colours in one ball, which rolls on its golden foot.
public sealed class OrbModel : Component
{
    private static readonly Colour[] _stripes = [0xff4768, 0xff9a2e, 0xffd93a, 0x45d35c, 0x2fb4ff, 0x9a5cff];

    private static readonly Shape _ballShape = new("Rainbow orb", static mesh =>
    {
        const int Steps = 6;
        mesh.Gloss(1);
        for (int i = 0; i < _stripes.Length; i++)
        {
            // Cuts a ball of radius 1 from bottom to top: stripe 1 begins at 30 degrees, with
            // radius 0.5 and height -0.87. Neighbours share their border ring, so no gap opens,
            // and the lower limit keeps the poles from shrinking to nothing.
            var rings = Enumerable.Range(0, Steps + 1)
                .Select(step => MathF.PI * (i + (float)step / Steps) / _stripes.Length)
                .Select(static angle => Ring.Round(MathF.Max(0.001f, MathF.Sin(angle)), -MathF.Cos(angle)));
            // Counts from the end, as the rings rise while the colours are listed from the top
            // down.
            mesh.Loft([.. rings], colour: _stripes[^(i + 1)], open: true);
        }
    });

    private static readonly Shape _foot = new("Orb foot", static mesh => mesh
        .Gloss(1).Loft(
        [
            Ring.Round(0.8f, -1.24f, 0.8f), Ring.Round(0.88f, -1.18f), Ring.Round(0.88f, -1.1f), Ring.Round(0.8f, -1.02f), Ring.Round(0.62f, -0.96f),
            Ring.Round(0.58f, -0.86f), Ring.Round(0.72f, -0.74f), Ring.Round(0.76f, -0.66f), Ring.Round(0.7f, -0.6f),
        ]));

    private readonly Model _ball = new(_ballShape, Colour.White) { CastsShadow = false };

    /// Towards the player.
    public static Quaternion Facing => Turn.Degrees(34, 0, 0);

    protected override void OnCreated() => Attach(_ball, new Model(_foot, 0xffc531) { CastsShadow = false });

    protected override void OnFrame()
    {
        float time = (float)Time.Now;
        // Reckoned from the time and not added up, so nothing drifts: 30 to 50 degrees of tilt,
        // -40 to -8 of roll.
        _ball.LocalRotation = Turn.Degrees(40 + 10 * MathF.Sin(0.9f * time), 0, 0) * Turn.Degrees(0, 0, -24 + 16 * MathF.Sin(0.7f * time));
    }
}

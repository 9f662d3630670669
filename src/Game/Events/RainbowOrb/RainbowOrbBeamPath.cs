/*
 * Draws a flickering beam between Start and End with four coloured strands around it. The ropes
 * are attached once, and OnAfterFrame works out their points anew each frame, so moving Start or
 * End moves the whole beam. SetBeamColor tints the glow alone; core and strands keep their
 * colours.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Events.RainbowOrb;

/// Light from the orb to a slot: white hot, glowing in the slot's colour, with a rainbow winding around it.
public sealed class RainbowOrbBeamPath : Component
{
    private const int StrandPoints = 22;
    private const float Turns = 2.5f;
    private const float TurnsPerSecond = 3;
    private const float StrandRadius = 0.5f;

    private static readonly Colour[] _rainbow = [0xff5d7d, 0xffdf5a, 0x62dc74, 0x4cc0ff];

    private readonly Rope _glow = new() { Kind = RopeKind.Beam };
    private readonly Rope _core = new() { Kind = RopeKind.Beam };
    private readonly Rope[] _strands = [.. _rainbow.Select(static colour => new Rope { Kind = RopeKind.Beam, Width = 0.2f, EndWidth = 0.08f, Colour = colour })];

    public RainbowOrbBeamPath()
    {
        foreach (var rope in (Rope[])[_glow, .. _strands, _core])
        {
            Attach(rope);
            rope.Object.Layer = Layers.Highlighted;
        }
    }

    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    public void SetBeamColor(Colour colour) => (_glow.Colour, _glow.EndColour) = (colour.WithAlpha(0.8f), colour.WithAlpha(0.35f));

    protected override void OnAfterFrame()
    {
        float time = (float)Time.Now;
        // Swings between 0.8 and 1.2.
        float flicker = 1 + 0.12f * MathF.Sin(61 * time) + 0.08f * MathF.Sin(97 * time);
        _glow.Points = _core.Points = [Start, End];
        (_glow.Width, _glow.EndWidth) = (1.1f * flicker, 1.4f * flicker);
        (_core.Width, _core.EndWidth) = (0.45f * flicker, 0.2f * flicker);

        // Around the beam as the player sees it.
        var across = Vector3.Cross(End - Start, WorldCamera.Forward);
        // Seen end on, or with Start at End, the beam has no sideways direction, and normalising a
        // zero vector would give NaN. The strands then lie straight on the beam.
        across = across.LengthSquared() < 0.01f ? default : Vector3.Normalize(across) * StrandRadius;
        for (int i = 0; i < _strands.Length; i++)
        {
            // The four strands are a quarter turn apart. Subtracting the time makes the waves run
            // towards End.
            float phase = i / (float)_strands.Length - TurnsPerSecond * time;
            // The first sine is 0 at both ends and 1 in the middle, so the strands meet the beam
            // at Start and End and stand off by up to 0.5 in between.
            _strands[i].Points =
            [
                .. Enumerable.Range(0, StrandPoints).Select(static point => point / (StrandPoints - 1f)).Select(part =>
                    Vector3.Lerp(Start, End, part) + across * MathF.Sin(MathF.PI * part) * MathF.Sin(MathF.Tau * (phase + Turns * part))),
            ];
        }
    }
}

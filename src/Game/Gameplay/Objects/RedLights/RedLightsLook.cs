/*
 * Draws a block with three lamps, of which one glows at a time. The constructor lights the red
 * one, and TurnYellow and Open move the light on through Change. Lamps and colours share one
 * index, the number of the LightState. Open also plays the farewell and ends by switching the
 * component off.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// A traffic light on a striped block. It sinks into the floor when it turns green.
internal sealed class RedLightsLook : Component
{
    private const float GreenSeconds = 0.15f;
    private const float SinkSeconds = 0.4f;

    private static readonly Shape _block = new("Light block", static mesh =>
    {
        mesh.Gloss(0.5f).Box(1.94f, 0.56f, 1.94f, corner: 0.24f, edge: 0.1f, colour: Materials.Enamel);
        foreach (int side in (int[])[-1, 1])
        {
            // Three plates on each side, at -0.6, 0 and 0.6 along the block.
            for (int i = -1; i <= 1; i++)
                mesh.Box(0.4f, 0.03f, 0.28f, corner: 0.06f, edge: 0.02f, at: new(0.74f * side, 0.55f, 0.6f * i), colour: Materials.Danger);
        }

        mesh.Box(1.0f, 0.34f, 2.0f, corner: 0.4f, edge: 0.12f, at: new(0, 0.5f, 0), colour: Materials.Night);
    });

    private static readonly Shape _lens = new("Light lens", static mesh => mesh.Gloss(1).Ball(0.27f));

    /// <summary>
    /// In the order of LightState, red, yellow, green, because the state is cast to an index. A new
    /// state needs its colour at the same place.
    /// </summary>
    private static readonly Colour[] _colours = [Materials.Danger, Materials.Gold, 0x3ee052];

    private readonly Model[] _lamps = new Model[_colours.Length];

    public RedLightsLook()
    {
        Attach(new Model(_block, Colour.White));
        // The lamps stand in a row at 0.58, 0 and -0.58, red first.
        for (int i = 0; i < _lamps.Length; i++)
            _lamps[i] = Attach(new Model(_lens, Colour.White) { LocalPosition = new Vector3(0, 0.78f, 0.58f * (1 - i)) });

        Light(RedLights.LightState.Red);
    }

    public void TurnYellow() => Change(RedLights.LightState.Yellow);

    public void Open()
    {
        Change(RedLights.LightState.Green);
        // The burst belongs to the parent, so it is not squashed or switched off together with
        // this object.
        Burst.At(Object.Parent!, _lamps[^1].Position, _colours[^1], Colour.White);
        Feedback.Sound(SoundType.Vanish);
        // The delay leaves the green lamp visible for 0.15 seconds before the block sinks for 0.4.
        Tween.Scale(Object, new Vector3(1, 0, 1), SinkSeconds, Ease.InBack).After(GreenSeconds).Then(() => Active = false);
    }

    private void Change(RedLights.LightState state)
    {
        Light(state);
        Tween.PunchScale(_lamps[(int)state], 0.4f, 0.4f, swings: 3);
    }

    private void Light(RedLights.LightState state)
    {
        // Sets every lamp anew, so the one lit before goes dark without being remembered. Unlit
        // lamps keep a fifth of their own colour.
        for (int i = 0; i < _lamps.Length; i++)
        {
            bool isLit = i == (int)state;
            _lamps[i].Surface = isLit ? Surface.Glow : Surface.Toy;
            _lamps[i].Colour = isLit ? _colours[i] : Colour.Lerp(_colours[i], Materials.Night, 0.8f);
        }
    }
}

/*
 * Plays the explosion of a bomb at a place given in the parent's space. Show starts the cloud, two
 * glowing flares and a camera shake together and returns without waiting. Nothing is handed back
 * to the caller, because the cloud and the flares destroy themselves when they are over.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What a bomb is seen to do: a flash, a wave that runs over the board, and a cloud of fire and soot.
internal static class Blast
{
    /// Faces the player, above everything.
    private static readonly Shape _flash = new("Flash", static mesh => mesh
        .Loft([Ring.Round(2.4f, 0), Ring.Round(2.3f, 0.02f)], Matrix4x4.CreateFromQuaternion(Turn.Degrees(-30, 0, 0))));

    /// <summary>
    /// Flat and open in the middle. Flare scales it from 0.1 to 1, so its outer radius runs from
    /// 0.5 to 5.
    /// </summary>
    private static readonly Shape _wave = new("Shock wave", static mesh => mesh
        .Loft([Ring.Round(5, 0), Ring.Round(4.5f, 0.02f)], open: true));

    public static void Show(SceneObject parent, Vector3 place)
    {
        var cloud = new Burst { Colours = [0xffe060, 0xff8a1a, 0xff5a30, 0x4a3f78], Count = 32, BallSize = 0.26f, Spread = 5, LocalPosition = place, DestroyWhenOver = true };
        parent.Attach(cloud);
        cloud.Play();
        // Drawn two units towards the camera, so that the board and the cloud do not hide it. The
        // wave stays at the place itself.
        Flare(parent, _flash, place - 2 * WorldCamera.Forward, 0xfff3a0, seconds: 0.3f);
        Flare(parent, _wave, place, Colour.White, seconds: 0.5f);
        Feedback.Shake(seconds: 0.3f, strength: 1);
    }

    private static void Flare(SceneObject parent, Shape shape, Vector3 place, Colour colour, float seconds)
    {
        var flare = new Model(shape, colour) { Surface = Surface.Glow, CastsShadow = false, LocalPosition = place, LocalScale = new Vector3(0.1f) };
        parent.Attach(flare);
        // All three tweens last equally long, so destroying the flare after the fade cuts none of
        // them short.
        Tween.Scale(flare, 1, seconds, Ease.OutCubic);
        Tween.Colour(flare, 0xff8a1a, seconds);
        Tween.Fade(flare, 0, seconds, Ease.InQuad).Then(flare.Object.Destroy);
    }
}

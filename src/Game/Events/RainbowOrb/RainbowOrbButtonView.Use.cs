/*
 * Runs one shot of the orb, from the press to the last beam. Use picks the slots, darkens the
 * scene with a Dimmer, lets Gather build up the light, then awaits Strike for one slot after
 * another. The cancellation source in _use covers the whole run: while it is set the button can't
 * be pressed, and cancelling it ends the run at a wait. However the run ends, the finally blocks
 * clear away beam and darkness, restore the layers and settle the charge.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// The orb gathers all light, and its beam sends those who wait in the fullest slot home.
public sealed partial class RainbowOrbButtonView
{
    private const float BeamHeight = 4;
    private const float StrikeHeight = 0.4f;
    private const float Darkness = 0.62f;
    private const float DawnSeconds = 0.35f;
    private const float FlashSeconds = 0.35f;
    private const float FlashStrength = 0.85f;

    private static readonly ParticleStyle _light = ParticleStyle.Sparkle with { Size = (26, 60), Spread = 420, Speed = 0, Seconds = (0.45f, 0.7f), FirstSize = 0.1f, LastSize = 1 };

    private CancellationTokenSource? _use;
    /// <summary>
    /// Strike adds to this right after each dispatch, so a run that is cut short still reports the
    /// people already sent.
    /// </summary>
    private int _collected;

    private static DebugOptions Timing => DebugOptions.Current;

    /// It costs its charge only once the beam is out.
    private async Task Use()
    {
        if (!IsPressable)
            return;

        Manager.OnCalled.Raise();
        ServiceLocator.BoosterManager.CancelActiveBooster();
        // Kept in a local because OnDisabled clears _service, while the finally block still has to
        // call CompleteUse.
        var service = _service!;
        // Chosen before the light gathers, so slots that fill up during the wait don't change the
        // targets.
        var slots = service.SelectSlotsForUse();
        var night = Game!.Attach(new Dimmer());
        bool hasStruck = false;
        _collected = 0;
        using var use = _use = new CancellationTokenSource();
        try
        {
            await Gather(night, use.Token);
            // A cancel during Gather leaves this false and the charge untouched. From here on a
            // whole MaxCharge is spent, even if a strike is cut off.
            hasStruck = true;
            foreach (var slot in slots)
            {
                await Strike(service, slot, night, use.Token);
                if (slot != slots[^1])
                    await Wait.Seconds(Timing.InterPointDelay, use.Token);
            }
        }
        finally
        {
            // Cleared before the source is disposed at the end of the method, so that OnLevelFail
            // and OnDisabled don't cancel a disposed one.
            _use = null;
            if (hasStruck)
                service.CompleteUse(_collected);

            Wake(false);
            _ = Tween.Value(night.Strength, 0, DawnSeconds, strength => night.Strength = strength, Ease.OutQuad, night).Then(night.Object.Destroy);
        }
    }

    private async Task Gather(Dimmer night, CancellationToken token)
    {
        Feedback.Moment("orb-charge", volume: 0.8f, pitch: 1.4f);
        Feedback.Light();
        float seconds = Timing.ActionToBeamDelay;
        _orb.Add(new Emitter(_light) { Attractor = _orb, EndsWhenEmpty = true }.Burst(34));
        _ = Tween.Value(0, Darkness, seconds, strength => night.Strength = strength, Ease.InOutSine, night);
        _ = Tween.Scale(_orb, 1.35f, seconds, Ease.InBack);
        _ = Tween.PunchRotation(_orb, new Vector3(0, 0, 14), seconds, swings: 16);
        await Wait.Seconds(seconds, token);
        _ = Tween.Scale(_orb, 1, 0.4f, Ease.OutBackBy(5));
    }

    private async Task Strike(RainbowOrbService service, Slot slot, Dimmer night, CancellationToken token)
    {
        var (game, timing) = (Game!, Timing);
        var colour = Palette.Of(slot.Color.GetColor());
        var target = slot.OrbImpactAnchor.Position + new Vector3(0, StrikeHeight, 0);
        var origin = WorldCamera.Of(CameraRole.Board)!.ToWorld(_root.ScreenRect.Centre - new Vector2(0, 50), BeamHeight);
        // Start and End are equal at first, so the beam has no length. Moving End shoots it out,
        // and moving Start after it draws it into the target.
        var beam = game.Attach(new RainbowOrbBeamPath { Start = origin, End = origin });
        beam.SetBeamColor(colour);
        RainbowOrbImpactController? impact = null;
        // Put into an array once, so the finally block resets the very objects raised here,
        // whoever stands in the slot by then.
        SceneObject[] people = [.. slot.Points.Select(static point => point.OccupyingStickman).OfType<Stickman>().Select(static stickman => stickman.Object)];
        SetLayer(people, Layers.Highlighted);
        try
        {
            Feedback.Moment("orb-beam", volume: 0.9f);
            Feedback.Heavy();
            _sparkles.Burst(30);
            await Tween.Run(beam, timing.BeamTweenDuration, part => beam.End = Vector3.Lerp(origin, target, part), Ease.OutCubic);
            await Wait.Seconds(timing.PreToImpactDelay, token);
            impact = new RainbowOrbImpactController(colour) { LocalPosition = target };
            game.Attach(impact);
            Flash(night);
            Feedback.Moment("explosion", volume: 0.45f, pitch: 1.3f);
            Feedback.Shake(seconds: 0.6f, strength: 0.9f);
            await Wait.Seconds(timing.PreDispatchDelay, token);
            // A cancel in either wait above means nobody is sent or counted for this slot; in the
            // wait below, they are already both.
            _collected += service.DispatchSlot(slot);
            await Wait.Seconds(timing.ReturnDelay, token);
            await Tween.Run(beam, timing.BeamCollapseDuration, part => beam.Start = Vector3.Lerp(origin, target, part), Ease.OutCubic);
        }
        finally
        {
            beam.Object.Destroy();
            impact?.Close(timing.ImpactScaleDownDuration).Forget();
            SetLayer(people, Layers.Default);
        }
    }

    /// The night turns white for a moment.
    private static void Flash(Dimmer night)
    {
        var dark = night.Colour;
        // Strength starts at 0.85 in white and sinks to 0.62 in the colour found on entry, passing
        // 0.735 when part is 0.5.
        _ = Tween.Run(night, FlashSeconds, part =>
        {
            night.Colour = Colour.Lerp(Colour.White, dark, part);
            night.Strength = float.Lerp(FlashStrength, Darkness, part);
        }, Ease.OutQuad);
    }

    /// Who is struck is seen through the night, all the way home.
    private static void SetLayer(IEnumerable<SceneObject> things, string layer)
    {
        foreach (var thing in things)
        {
            thing.Layer = layer;
            SetLayer(thing.Children, layer);
        }
    }
}

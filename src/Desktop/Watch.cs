/*
 * Judges how much the picture has changed between two calls of Look, so that Show can draw less
 * often where the processor does the drawing. Each look walks the board and the active interface
 * objects and mixes their versions and values into one number, which is compared with that of the
 * look before. Limb movements and texts are gathered apart, because the first count for less and
 * the second call for a picture at once.
 */
using Scurry.Engine;

namespace Scurry.Desktop;

internal enum Bustle
{
    /// Not even a limb moves.
    Still,

    /// People stand about and breathe.
    None,

    /// Things bob, glow or slide.
    Some,

    /// People are on their way, or sparks fly.
    Much,
}

/// Tells how much goes on on the screen.
internal sealed class Watch
{
    /// <summary>
    /// The mix of the look before; _now is the one being built.
    /// </summary>
    private ulong _seen;
    private ulong _now;
    private float _limbs;
    private ulong _words;

    /// A text reads otherwise than when it was looked at before: a countdown should not be seen to skip a second.
    public bool HasNewWords { get; private set; }

    /// Since it was asked last.
    public Bustle Look()
    {
        _now = 17;
        float limbs = _limbs;
        ulong words = _words;
        _limbs = 0;
        _words = 17;
        bool isBusy = LookAtBoard();
        if (GameLoop.IsRunning)
        {
            // With |= each layer is walked even when something busy was found already. Stopping
            // early would leave things out of the mix and feign a change.
            foreach (var layer in Interface.Current.Layers)
                isBusy |= LookAt(Interface.Root(layer).Object);
        }

        bool hasChanged = _now != _seen;
        _seen = _now;
        HasNewWords = words != _words;
        // The strongest sign wins: a busy figure outweighs a changed mix, and that outweighs limbs
        // that merely moved.
        return isBusy ? Bustle.Much : hasChanged ? Bustle.Some : limbs != _limbs ? Bustle.None : Bustle.Still;
    }

    private bool LookAtBoard()
    {
        bool isBusy = Shown<Burst>.All.Exists(static burst => burst.Particles.Count > 0);
        Note(WorldCamera.Of(CameraRole.Board)?.Size ?? 0);
        foreach (var model in Shown<Model>.All)
        {
            Note(model);
            // Kept out of the mix, so that spinning alone gives None and not Some.
            _limbs += model.Spin;
        }

        foreach (var figure in Shown<Figure>.All)
        {
            isBusy |= figure.Pose is not (Pose.Idle or Pose.Dead) && figure.Liveliness > 0;
            _limbs += figure.Phase + figure.Glance;
            Note(figure);
            // The weights keep values apart that trade places: alpha 1 with flash 0 gives 1, alpha
            // 0 with flash 1 gives 2.
            Note(figure.Alpha + 2 * figure.Flash + 4 * figure.Outline);
        }

        foreach (var sign in Shown<WorldSign>.All)
        {
            Note(sign);
            Note(sign.Alpha + 2 * sign.Angle);
            string look = sign is WorldText text ? text.Text : ((WorldPicture)sign).Picture;
            Note((uint)look.GetHashCode());
            _words = Mix(_words, (uint)look.GetHashCode());
        }

        foreach (var rope in Shown<Rope>.All)
        {
            Note(rope);
            Note(rope.Alpha + 2 * rope.Reach + 4 * rope.Width);
            Note((uint)((rope.From?.PlaceVersion ?? 0) + (rope.To?.PlaceVersion ?? 0) + rope.Points.Count));
        }

        foreach (var dimmer in Shown<Dimmer>.All)
            Note(dimmer.Strength);

        return isBusy;
    }

    private bool LookAt(SceneObject at)
    {
        // A hidden object is left out with its children, so hiding or showing it changes the mix.
        if (!at.Active)
            return false;

        bool isBusy = false;
        Note((uint)at.PlaceVersion);
        if (at.Get<UiElement>() is { } element)
        {
            isBusy = element is Emitter { Particles.Length: > 0 };
            Note((uint)element.PaintVersion);
            if (element is Label label)
                _words = Mix(_words, (uint)label.Text.GetHashCode());

            Note(element.Alpha + (element is Shade shade ? 2 * shade.Depth : 0) + 4 * (at.Get<FadeGroup>()?.Alpha ?? 1));
        }

        foreach (var child in at.Children)
            isBusy |= LookAt(child);

        return isBusy;
    }

    /// <summary>
    /// Both versions fit into one number, the place in the upper half: look 3 and place 2 give 2 *
    /// 2^32 + 3.
    /// </summary>
    private void Note(Visual visual) => Note((uint)visual.LookVersion + ((ulong)visual.Object.PlaceVersion << 32));

    /// <summary>
    /// Takes the exact bits, so even a change far below 1 is noticed.
    /// </summary>
    private void Note(float value) => Note((ulong)BitConverter.SingleToUInt32Bits(value));

    private void Note(ulong value) => _now = Mix(_now, value);

    /// <summary>
    /// The result depends on the order, so the same things must be noted in the same order at each
    /// look.
    /// </summary>
    private static ulong Mix(ulong all, ulong value) => (all ^ value) * 0x9e3779b97f4a7c15 + (all >> 29);
}

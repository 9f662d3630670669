using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// What the renderer remembers of an element from frame to frame.
internal sealed class DrawnElement
{
    private const int FirstPatience = 3;
    private const int LongestPatience = 900;
    private const int SteadyFrames = 10;

    private ulong _look;
    private int _changedAt;
    private int _patience = FirstPatience;
    private float _seenScale;
    private int _scaleSince;
    private Vector2 _seenPlace;

    private int _ownVersion = -1;
    private Vector2 _ownSize;

    /// The element alone.
    public Texture? Own { get; private set; }

    /// The element with everything on it.
    public Texture? Whole { get; set; }

    /// Around it and everything on it, counted from its pivot.
    public SKRect Bounds { get; set; }

    /// What its parts cover, added up.
    public float Covered { get; set; }

    public int Parts { get; set; }

    /// Something on it moves by itself, clips or darkens, and cannot be part of a picture.
    public bool IsLive { get; set; }

    public static DrawnElement Of(UiElement element) => (DrawnElement)(element.Drawn ??= new DrawnElement());

    /// Something that changed often has to hold still longer before it is made one picture again.
    public void Notice(ulong look, int frame)
    {
        if (look == _look)
            return;

        _look = look;
        _changedAt = frame;
        if (Whole == null)
            return;

        Whole.Dispose();
        Whole = null;
        _patience = Math.Min(LongestPatience, _patience * 4);
    }

    /// It has rested, has parts, and is not mostly empty space.
    public bool IsWorthOnePicture(int frame) =>
        !IsLive && Parts > 1 && frame - _changedAt >= _patience && Bounds.Width * Bounds.Height < 2.5f * Covered;

    /// Repainted in another size only when that size lasts: a popup that grows is one picture all the way.
    public float ScaleFor(float wanted, float usual, Texture? last, int frame)
    {
        if (MathF.Abs(wanted - _seenScale) > wanted * 0.001f)
            _scaleSince = frame;

        _seenScale = wanted;
        if (last == null || last.IsGone)
            return MathF.Max(wanted, usual);

        return frame - _scaleSince >= SteadyFrames && wanted > 0.01f ? wanted : last.Scale;
    }

    public Texture? Paint(UiElement element, float scale, TextureCache cache)
    {
        if (Own is { IsGone: false } && Own.Scale == scale && _ownVersion == element.PaintVersion && _ownSize == element.Size)
            return Own;

        Own = cache.Get(element, scale);
        _ownVersion = element.PaintVersion;
        _ownSize = element.Size;
        return Own;
    }

    public bool RestsAt(Vector2 place)
    {
        bool rests = place == _seenPlace;
        _seenPlace = place;
        return rests;
    }
}

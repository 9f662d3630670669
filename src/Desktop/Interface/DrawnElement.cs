using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Tells whether something holds still. What has moved after a rest must rest longer the next time, so that a clock
/// that ticks every second is soon known as one.
internal struct Rest
{
    private const int FirstNeed = 3;
    private const int LongestNeed = 900;

    private ulong _look;
    private int _since;
    private int _need;

    public bool Notice(ulong look, int frame)
    {
        if (_need == 0)
            _need = FirstNeed;

        bool rested = frame - _since >= _need;
        if (look == _look)
            return rested;

        if (rested && _look != 0)
            _need = Math.Min(LongestNeed, _need * 3);

        _look = look;
        _since = frame;
        return false;
    }
}

/// The lower part of an element: itself and the first of its children, as far as they hold still.
internal record struct Ground(int Count, ulong Look, int Parts, SKRect Bounds, float Covered)
{
    /// It has parts, and is not mostly empty space.
    public readonly bool IsWorthOnePicture => Parts > 1 && Bounds.Width * Bounds.Height < 2.5f * Covered;

    public void Add(int parts, SKRect bounds, float covered)
    {
        if (parts == 0)
            return;

        Bounds = Parts == 0 ? bounds : SKRect.Union(Bounds, bounds);
        Parts += parts;
        Covered += covered;
    }
}

/// What the renderer remembers of an element from frame to frame.
internal sealed class DrawnElement
{
    private const int SteadyFrames = 20;

    private float _usualScale;
    private int _drawnIn;
    private float _seenScale;
    private int _scaleSince;
    private Vector2 _seenPlace;
    private int _ownVersion = -1;
    private Vector2 _ownSize;
    private Texture? _own;
    private Ground _painted;

    public Rest OwnRest;

    /// As its parent sees it: with its place and everything on it.
    public Rest WholeRest;

    /// The element with everything on it.
    public Ground Whole;

    /// The part of it that can be one picture now.
    public Ground Still;

    /// Something on it moves by itself, clips or darkens, and cannot be part of a picture.
    public bool IsLive { get; set; }

    public Texture? Picture { get; private set; }

    /// The last frame in which it was shown.
    public int ShownIn { get; set; }

    public float Scale => (Picture ?? _own)?.Scale ?? 0;

    public static DrawnElement Of(UiElement element) => (DrawnElement)(element.Drawn ??= new DrawnElement());

    public bool HasPicture(float scale) =>
        Picture is { IsGone: false } && Picture.Scale == scale && _painted.Look == Still.Look && _painted.Count == Still.Count;

    /// The picture of its still part, made anew only when that part has changed.
    public Texture? PictureOfStill(float scale, Func<Ground, Texture?> compose)
    {
        if (HasPicture(scale))
            return Picture;

        Picture?.Dispose();
        Picture = Still.IsWorthOnePicture ? compose(Still) : null;
        _painted = Still;
        return Picture;
    }

    /// Repainted in another size only when that size lasts: a popup that grows is one picture all the way.
    public float ScaleFor(float wanted, float usual, int frame)
    {
        if (MathF.Abs(wanted - _seenScale) > wanted * 0.001f)
        {
            _seenScale = wanted;
            _scaleSince = frame;
        }

        // While it was away, or part of a larger picture, the window has got another size.
        if (usual != _usualScale && frame - _drawnIn > 1)
            (Picture, _own) = (null, null);

        (_usualScale, _drawnIn) = (usual, frame);
        if (Scale == 0)
            return MathF.Max(wanted, usual);

        return frame - _scaleSince >= SteadyFrames && wanted > 0.01f ? _seenScale : Scale;
    }

    public bool IsPainted(UiElement element, float scale) =>
        _own is { IsGone: false } && _own.Scale == scale && _ownVersion == element.PaintVersion && _ownSize == element.Size;

    public Texture? Paint(UiElement element, float scale, TextureCache cache)
    {
        if (IsPainted(element, scale))
            return _own;

        if (_own is { IsShared: false })
            _own.Dispose();

        _own = cache.Get(element, scale);
        _ownVersion = element.PaintVersion;
        _ownSize = element.Size;
        return _own;
    }

    public bool RestsAt(Vector2 place)
    {
        bool rests = place == _seenPlace;
        _seenPlace = place;
        return rests;
    }
}

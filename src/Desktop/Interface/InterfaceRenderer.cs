/*
 * Draws each layer of the interface in passes over its tree of objects. Survey goes first and
 * notes in every DrawnElement what changed, its bounds and how many of its first children hold
 * still. Draw then walks the same tree with a Brush that carries place and alpha downwards,
 * copying the picture of the still part and drawing the remaining children after it. When many
 * elements are new, a rehearsal between the two collects the textures to paint. Survey and
 * DrawChildren must pass over the same children in the same order, because the still part is
 * remembered only as a count.
 */
using System.Numerics;
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Draws the layers of the interface over the board. Every element is painted once and then only copied;
/// whatever holds still for a moment becomes one picture together with what stands on it.
public sealed class InterfaceRenderer : IDisposable
{
    /// Where things are drawn, and how. Scale is the pixels for each design pixel that they are painted with.
    private readonly record struct Brush(SKCanvas Canvas, Canvas Layer, Matrix3x2 Place, float Alpha, float Scale = 1)
    {
        /// Into the picture of a parent, not onto the screen.
        public bool IsForPicture { get; init; }

        /// <summary>
        /// Set when the translation is the same as when the element was last drawn, and inside
        /// pictures. Only then may Copy round to whole pixels.
        /// </summary>
        public bool Rests { get; init; }

        /// Nothing is drawn yet, only looked for what has to be painted for it.
        public bool IsRehearsal { get; init; }
    }

    /// So many come at once only on a new page.
    private const int Page = 4;

    private static readonly SKSamplingOptions _exact = new(SKFilterMode.Nearest);
    private static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    /// <summary>
    /// Shared by copies, discs and fading layers, so each use sets the colour anew and leaves
    /// antialiasing off.
    /// </summary>
    private readonly SKPaint _paint = new();
    private readonly PictureStore _pictures;
    private readonly TextureCache _textures;
    private readonly ParticlePainter _particles;
    private float _usualScale = 1;
    /// <summary>
    /// Elements of the layer in hand that were not shown in the frame before.
    /// </summary>
    private int _newcomers;

    /// In a window taller than the screen, what waits above or below it stays out of sight.
    private SKRect? _rows;

    /// Until the first frame.
    private GRContext? _cold;

    /// Without a graphics context it draws in memory.
    public InterfaceRenderer(GRContext? graphics, Assets assets)
    {
        _cold = graphics;
        _pictures = new PictureStore(assets);
        _textures = new TextureCache(graphics, new ElementPainter(_pictures));
        _particles = new ParticlePainter(_pictures, graphics);
    }

    /// The canvas is the whole window. Shades and what flies about may leave the screen in its middle.
    public void Draw(SKCanvas canvas, int width, int height)
    {
        if (!GameLoop.IsRunning)
            return;

        // Done in the first frame that is drawn, and only with a graphics context; the field is
        // emptied below so that it happens once.
        if (_cold != null)
            WarmUp.Run(_cold, _textures);

        _cold = null;
        // Must come before Survey, which compares this frame number with those that the elements
        // remember.
        _textures.NextFrame();
        var frame = PictureFrame.Fit(width, height);
        // A frame twice as wide as the design gives 2. Elements are first painted at no less than
        // this scale, even if they start small and grow.
        _usualScale = frame.Width / PlayerInput.DesignSize.X;
        _rows = frame.Height < height ? new SKRect(0, frame.Y, width, frame.Y + frame.Height) : null;
        canvas.Save();
        // From here on the canvas stays in window pixels between drawings. Whoever sets a matrix
        // restores it, since the clips and layers below are given in pixels.
        canvas.ResetMatrix();
        foreach (var layer in Interface.Current.Layers)
        {
            var root = Interface.Root(layer);
            _newcomers = 0;
            Survey(root.Object, layer);
            _pictures.ReadWanted();
            // The place of the parent, not of the root: Draw multiplies in the root's own place.
            // The alpha from above follows the same rule.
            var place = Flat(root.Object.Parent?.ToWorld ?? Matrix4x4.Identity)
                * frame.Place;
            float above = root.ParentElement is { } parent ? Interface.ShownAlpha(parent) : 1;
            var brush = new Brush(canvas, layer, place, above);
            if (_newcomers >= Page)
            {
                // Walks the tree as the real drawing does, but only notes missing textures, so
                // that PaintWanted can paint them together before the first is copied.
                Draw(root.Object, brush with { IsRehearsal = true });
                _textures.PaintWanted();
            }

            Draw(root.Object, brush);
        }

        canvas.Restore();
    }

    public void Dispose()
    {
        _textures.Dispose();
        _particles.Dispose();
        _pictures.Dispose();
        _paint.Dispose();
    }

    /// <summary>
    /// Drops depth: the fourth row holds the translation, and only its first two numbers count on a
    /// flat screen.
    /// </summary>
    private static Matrix3x2 Flat(in Matrix4x4 place) => new(place.M11, place.M12, place.M21, place.M22, place.M41, place.M42);

    /// <summary>
    /// The place of an object within its parent. Without rotation the matrix is written down
    /// directly, with the same result as the longer way below.
    /// </summary>
    private static Matrix3x2 PlaceOf(SceneObject at)
    {
        var position = at.LocalPosition;
        var scale = at.LocalScale;
        if (at.LocalRotation.IsIdentity)
            return new Matrix3x2(scale.X, 0, 0, scale.Y, position.X, position.Y);

        var turned = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(at.LocalRotation);
        turned.Translation = position;
        return Flat(turned);
    }

    /// <summary>
    /// An object with a layer of its own is left out here, with all that stands on it, and comes
    /// when that layer is drawn. A canvas that is no layer changes nothing.
    /// </summary>
    private static bool BelongsTo(SceneObject at, Canvas layer) =>
        at.Get<Canvas>() is not { IsLayer: true } other || other == layer;

    /// <summary>
    /// The element's alpha times that of its fade group; a group that is switched off counts as 1.
    /// </summary>
    private static float AlphaOf(SceneObject at, UiElement element) =>
        element.Alpha * (at.Get<FadeGroup>() is { Enabled: true } group ? group.Alpha : 1);

    /// Goes through the tree before it is drawn: what changed, how large it is, what can be one picture.
    private ulong Survey(SceneObject at, Canvas layer)
    {
        if (at.Get<UiElement>() is not { } element)
        {
            foreach (var child in at.Children)
            {
                if (child.Active && BelongsTo(child, layer))
                    Survey(child, layer);
            }

            // The look is of no use to the caller, which sees that there is no element and ends
            // its still part there.
            return 0;
        }

        int frame = _textures.Frame;
        var drawn = DrawnElement.Of(element);
        // The element's own place is left out of its look and mixed in by the parent. So an
        // element that moves keeps its picture, while the parent's has to change.
        ulong look = Mix(Mix(Mix(17, (uint)element.PaintVersion), element.Width), element.Height);
        if (drawn.ShownIn < frame - 1)
            _newcomers++;

        drawn.ShownIn = frame;
        if (element is Picture picture)
            _pictures.Want(picture.Sprite);

        // These are drawn afresh in each frame or need a clip, so neither they nor anything that
        // holds them can be wholly one picture.
        bool isLive = element is Shade or Disc or Emitter || element.Clips;
        var whole = new Ground(0, look, 0, SKRect.Empty, 0);
        if (ElementPainter.HasLook(element))
        {
            var own = ElementPainter.BoundsOf(element);
            // BoundsOf counts from the top left corner, but children are placed in the element's
            // local space, so the bounds are moved there before they are joined.
            own.Offset(element.LocalRect.X, element.LocalRect.Y);
            whole.Add(1, own, own.Width * own.Height);
        }

        bool isStill = drawn.OwnRest.Notice(look, frame) && !isLive;
        drawn.Still = isStill ? whole : default;
        foreach (var child in at.Children)
        {
            if (!child.Active || !BelongsTo(child, layer))
                continue;

            // Survey the child first: its bounds and whether it is live are read further down.
            ulong childLook = Survey(child, layer);
            if (child.Get<UiElement>() is not { } childElement)
            {
                isLive = true;
                isStill = false;
                continue;
            }

            var place = PlaceOf(child);
            float alpha = AlphaOf(child, childElement);
            // Besides what the child looks like, its identity, place and alpha count, for each of
            // them changes the parent's picture.
            childLook = Mix(Mix(Mix(Mix(Mix(childLook, (uint)child.Id), place.M31), place.M32), place.M11 + place.M12 * 3), place.M22 + place.M21 * 5 + alpha * 7);
            look = Mix(look, childLook);

            var part = DrawnElement.Of(childElement);
            isLive |= part.IsLive;
            whole.Count++;
            whole.Look = look;
            // An unseen child adds no bounds but has been counted above, so that the count still
            // fits the order in DrawChildren. The covered area grows with the scale: 100 at twice
            // the size in both directions covers 400.
            if (alpha > 0)
                whole.Add(part.Whole.Parts, Move(part.Whole.Bounds, place), part.Whole.Covered * MathF.Abs(place.GetDeterminant()));

            // The right side is always evaluated with this operator, so children behind a restless
            // one go on counting their rest. Once false, isStill stays false, and Still keeps the
            // last run of children that held: if the third of five moves, it counts two.
            isStill &= part.WholeRest.Notice(childLook, frame) && !part.IsLive;
            if (isStill)
                drawn.Still = whole;
        }

        drawn.Whole = whole;
        drawn.IsLive = isLive;
        return look;
    }

    /// <summary>
    /// The order of the values matters, so the same children in another order give another look.
    /// </summary>
    private static ulong Mix(ulong hash, ulong value) => (hash ^ value) * 0x9e3779b97f4a7c15 + (hash >> 29);

    private static ulong Mix(ulong hash, float value) => Mix(hash, BitConverter.SingleToUInt32Bits(value));

    /// <summary>
    /// A turned rectangle becomes the upright one around it: 10 by 10 turned by 45 degrees gives
    /// about 14 by 14.
    /// </summary>
    private static SKRect Move(SKRect rect, Matrix3x2 place) =>
        place.ToSkia().MapRect(rect);

    private void Draw(SceneObject at, Brush above)
    {
        if (!at.Active || !BelongsTo(at, above.Layer))
            return;

        var element = at.Get<UiElement>();
        // The own place comes first in the product, then the parent's. Alphas multiply: a half on
        // a half is a quarter.
        var brush = above with { Place = PlaceOf(at) * above.Place, Alpha = element == null ? above.Alpha : above.Alpha * AlphaOf(at, element) };
        // Less than one step of 255, so nothing below would be seen.
        if (brush.Alpha < 0.004f)
            return;

        if (element == null)
            DrawChildren(at, brush);
        else
            DrawElement(element, brush);
    }

    private void DrawElement(UiElement element, Brush brush)
    {
        var drawn = DrawnElement.Of(element);
        var (canvas, place) = (brush.Canvas, brush.Place);
        // Live elements are not skipped by their bounds, since shades, discs and emitters add none
        // to them.
        if (!drawn.IsLive && (drawn.Whole.Parts == 0 || canvas.QuickReject(Move(drawn.Whole.Bounds, place))))
            return;

        // The lengths of both axes after the transformation, whichever is longer. Turning does not
        // alter them, and a stretch of 2 by 1 gives 2, enough pixels for the finer direction.
        float wanted = MathF.Sqrt(MathF.Max(place.M11 * place.M11 + place.M12 * place.M12, place.M21 * place.M21 + place.M22 * place.M22));
        if (brush.IsRehearsal)
        {
            float scale = drawn.ScaleFor(wanted, _usualScale, _textures.Frame);
            if (drawn.HasPicture(scale))
                return;

            if (ElementPainter.HasLook(element) && !drawn.IsPainted(element, scale))
                _textures.Want(element, scale);

            DrawContent(element, brush, from: 0);
            return;
        }

        Texture? picture = null;
        if (brush.IsForPicture)
        {
            // Inside a picture the place already holds the scale of that picture, and no smaller
            // picture is made within the larger one.
            brush = brush with { Rests = true, Scale = wanted };
        }
        else
        {
            brush = brush with { Rests = drawn.RestsAt(place.Translation), Scale = drawn.ScaleFor(wanted, _usualScale, _textures.Frame) };
            picture = drawn.PictureOfStill(brush.Scale, still => Compose(element, still, brush));
        }

        // Things on each other fade as one; else what lies below would shine through.
        bool isAll = picture != null && !drawn.IsLive && drawn.Still.Count == drawn.Whole.Count;
        // With a picture of everything, the alpha of the copy is enough. Otherwise, at alpha 0.5,
        // an opaque child drawn by itself would let a quarter of the opaque panel below it
        // through.
        bool fadesAsOne = brush.Alpha < 0.996f && !isAll && drawn.Whole.IsWorthOnePicture;
        if (fadesAsOne)
        {
            _paint.Color = Fade(brush.Alpha);
            canvas.SaveLayer(Move(drawn.Whole.Bounds, place), _paint);
            brush = brush with { Alpha = 1 };
        }

        if (picture != null)
            Copy(picture, Vector2.Zero, brush);
        else
            DrawSelf(element, brush);

        // The picture already holds the first children, so drawing goes on after them.
        DrawContent(element, brush, from: picture != null ? drawn.Still.Count : 0);
        if (fadesAsOne)
            canvas.Restore();
    }

    private void DrawContent(UiElement element, Brush brush, int from)
    {
        if (!element.Clips)
        {
            DrawChildren(element.Object, brush, from);
            return;
        }

        // An element that clips is live and has no still part, so all its children are drawn here,
        // from the first.
        var window = element.ClipRect;
        brush.Canvas.Save();
        brush.Canvas.ClipRect(Move(new SKRect(window.X, window.Y, window.Right, window.Bottom), brush.Place));
        DrawChildren(element.Object, brush);
        brush.Canvas.Restore();
    }

    private Texture? Compose(UiElement element, Ground still, Brush screen)
    {
        var origin = screen.Rests ? screen.Place.Translation : Vector2.Zero;
        return _textures.Compose(still.Bounds, screen.Scale, origin, (canvas, place) =>
        {
            // Painted at full alpha; the fade is applied when the picture is copied, so fading in
            // or out needs no new picture.
            var brush = new Brush(canvas, screen.Layer, place, 1, screen.Scale) { IsForPicture = true, Rests = true };
            DrawSelf(element, brush);
            DrawChildren(element.Object, brush, until: still.Count);
        });
    }

    private void DrawSelf(UiElement element, Brush brush)
    {
        if (element is Shade shade)
            brush.Canvas.DrawColor(shade.Colour.WithAlpha(shade.Colour.A * shade.Depth * brush.Alpha).ToSkia(), SKBlendMode.SrcOver);
        else if (element is Disc disc)
            DrawDisc(disc, brush);
        else if (element is Emitter emitter)
            _particles.Draw(brush.Canvas, emitter, brush.Place, brush.Alpha);
        else if (ElementPainter.HasLook(element) && DrawnElement.Of(element).Paint(element, brush.Scale, _textures) is { } own)
            Copy(own, element.LocalRect.Corner, brush);
    }

    private void DrawDisc(Disc disc, Brush brush)
    {
        var canvas = brush.Canvas;
        var middle = disc.LocalRect.Centre;
        _paint.Color = disc.Colour.WithAlpha(disc.Colour.A * brush.Alpha).ToSkia();
        _paint.IsAntialias = true;
        canvas.Save();
        canvas.SetMatrix(brush.Place.ToSkia());
        canvas.DrawCircle(middle.X, middle.Y, disc.Width / 2, _paint);
        canvas.Restore();
        // Copy uses the same paint and does not set this itself.
        _paint.IsAntialias = false;
    }

    /// Counts only the children that are shown on this layer, as Survey does.
    private void DrawChildren(SceneObject parent, Brush brush, int from = 0, int until = int.MaxValue)
    {
        // Children outside the range are counted too, so that from and until mean the same child
        // in each call.
        int index = 0;
        foreach (var child in parent.Children)
        {
            if (!child.Active || !BelongsTo(child, brush.Layer))
                continue;

            if (index >= from && index < until)
                Draw(child, brush);

            index++;
        }
    }

    /// From is the corner that the texture counts from.
    private void Copy(Texture texture, Vector2 from, Brush brush)
    {
        texture.LastUsed = _textures.Frame;
        _paint.Color = Fade(brush.Alpha);
        // Turns texture pixels into design pixels. At a scale of 2, a corner at -8 lies at -4, and
        // a place that also scales by 2 brings the matrix back to 1, pixel for pixel.
        float size = 1 / texture.Scale;
        var corner = from + texture.Corner * size;
        var matrix = Matrix3x2.CreateScale(size) * Matrix3x2.CreateTranslation(corner) * brush.Place;
        bool isPlain = MathF.Abs(matrix.M11 - 1) < 0.002f && MathF.Abs(matrix.M22 - 1) < 0.002f
            && MathF.Abs(matrix.M12) + MathF.Abs(matrix.M21) < 0.0005f;

        // Whole pixels keep text sharp; in motion they would make it tremble.
        var canvas = brush.Canvas;
        canvas.Save();
        // Set while the matrix is still plain, as the rows are in window pixels. A picture has its
        // own coordinates, so they do not apply there.
        if (_rows is { } rows && !brush.IsForPicture)
            canvas.ClipRect(rows);

        if (isPlain && brush.Rests)
        {
            canvas.ResetMatrix();
            // A corner at 10.5 goes to 11, one at 10.48 to 10.
            canvas.DrawImage(texture.Image, NearestPixel(matrix.M31), NearestPixel(matrix.M32), _exact, _paint);
        }
        else
        {
            canvas.SetMatrix(matrix.ToSkia());
            canvas.DrawImage(texture.Image, 0, 0, _smooth, _paint);
        }

        canvas.Restore();
    }

    /// The same one on the screen as in a picture of several elements. Many lie halfway between two, so the limit is beside that.
    private static float NearestPixel(float place) => MathF.Floor(place + 0.51f);

    /// <summary>
    /// White leaves the colours as they are, so only the alpha counts. Half gives 128, and the
    /// limit of 1 keeps the byte from overflowing.
    /// </summary>
    private static SKColor Fade(float alpha) => SKColors.White.WithAlpha((byte)(255 * MathF.Min(1, alpha) + 0.5f));
}

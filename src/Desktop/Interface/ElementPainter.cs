/*
 * Paints panels, labels, pictures and blocks onto a canvas, each in its own coordinates with the
 * top left corner at zero. HasLook tells whether there is anything to paint, BoundsOf how much
 * room it takes, and Paint puts it there; the three must agree on each kind, or a painting is
 * skipped or cut off. Sprites come from the shared picture store, and one that is not found there
 * leaves the element blank.
 */
using Scurry.Engine;
using SkiaSharp;

namespace Scurry.Desktop;

/// Knows how each kind of element looks. Everything is painted from the element's top left corner.
internal sealed class ElementPainter(PictureStore pictures)
{
    private static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private readonly TextPainter _texts = new();

    /// <summary>
    /// Shades, discs and emitters fall to the last case, so they never get a texture here;
    /// InterfaceRenderer draws them itself.
    /// </summary>
    public static bool HasLook(UiElement element) => element switch
    {
        Panel panel => panel.Style.Top.A > 0 || panel.Style.Edge.A > 0,
        Engine.Picture picture => picture.Sprite != "" && picture.Fill > 0,
        Label label => label.Text != "",
        Block => true,
        _ => false,
    };

    /// Two elements with the same description can share one texture. Texts have none: they change often.
    public static object? Describe(UiElement element) => element switch
    {
        Panel panel => (panel is Ribbon, panel.Style, panel.Radius, panel.Colour, panel.Size),
        Engine.Picture picture => (picture.Sprite, picture.Colour, picture.Fill, picture.FillWay, picture.Stretches, picture.IsStencil, picture.Size),
        Block block => (block.Colour, block.Radius, block.Size),
        _ => null,
    };

    /// The room the painting needs, with shadows and outlines.
    public static SKRect BoundsOf(UiElement element)
    {
        var own = new SKRect(0, 0, element.Width, element.Height);
        switch (element)
        {
            case Panel panel:
                float over = SurfacePainter.Overhang(panel.Style);
                own.Inflate(over, over);
                return own;
            case Label label:
                var text = TextPainter.Bounds(label.Letters);
                // The letters are placed in the label's local space. Taking away the corner of
                // LocalRect makes them count from the top left, the same shift that Paint makes on
                // the canvas.
                text.Offset(-label.LocalRect.X, -label.LocalRect.Y);
                return text;
            default:
                return own;
        }
    }

    /// <summary>
    /// The canvas is not saved here: a label leaves it shifted and a partly filled picture leaves
    /// it clipped. Whoever paints more on it afterwards has to save and restore around this call.
    /// </summary>
    public void Paint(SKCanvas canvas, UiElement element)
    {
        switch (element)
        {
            case Panel panel:
                PaintTinted(canvas, panel.Colour, () => SurfacePainter.Paint(canvas, panel));
                break;
            case Label label:
                canvas.Translate(-label.LocalRect.X, -label.LocalRect.Y);
                _texts.Paint(canvas, label.Letters, label.Colour);
                break;
            case Engine.Picture picture:
                Paint(canvas, picture);
                break;
            case Block block:
                using (var paint = new SKPaint { Color = block.Colour.ToSkia(), IsAntialias = true })
                    canvas.DrawRoundRect(0, 0, block.Width, block.Height, block.Radius, block.Radius, paint);

                break;
        }
    }

    private static void PaintTinted(SKCanvas canvas, Colour tint, Action paint)
    {
        // White multiplies by one and changes nothing, so the cost of a layer is spared.
        if (tint == Colour.White)
        {
            paint();
            return;
        }

        using var filter = SKColorFilter.CreateBlendMode(tint.ToSkia(), SKBlendMode.Modulate);
        using var layer = new SKPaint { ColorFilter = filter };
        // All that the action paints is gathered in the layer and tinted once, on Restore. The
        // filter and the paint must live until then.
        canvas.SaveLayer(layer);
        paint();
        canvas.Restore();
    }

    private void Paint(SKCanvas canvas, Engine.Picture picture)
    {
        if (pictures.Find(picture.Sprite) is not { } image)
            return;

        var place = new SKRect(0, 0, picture.Width, picture.Height);
        // Keeps the shape of the image and centres it: a square image in a room of 100 by 50
        // becomes 50 by 50, from 25 to 75 across.
        if (!picture.Stretches)
            place = place.AspectFit(new SKSize(image.Width, image.Height));

        if (picture.Fill < 1)
        {
            // The fill is measured over the painted part, not over empty margins. If that part
            // spans 0.2 to 0.8 of a place 100 wide, half a fill from the left ends at 50 and a
            // quarter at 35.
            var painted = pictures.PaintedPart(image);
            using var part = FilledPart(picture, new SKRect(
                place.Left + place.Width * painted.Left,
                place.Top + place.Height * painted.Top,
                place.Left + place.Width * painted.Right,
                place.Top + place.Height * painted.Bottom));
            canvas.ClipPath(part, antialias: true);
        }

        // A stencil gives only its shape, and the colour replaces its own. It is asked first,
        // since a white stencil still needs its filter, while another picture in white needs none.
        using var filter = picture switch
        {
            { IsStencil: true } => SKColorFilter.CreateBlendMode(picture.Colour.ToSkia(), SKBlendMode.SrcIn),
            _ when picture.Colour == Colour.White => null,
            _ => SKColorFilter.CreateBlendMode(picture.Colour.ToSkia(), SKBlendMode.Modulate),
        };
        using var paint = new SKPaint { IsAntialias = true, ColorFilter = filter };
        canvas.DrawImage(image, place, _smooth, paint);
    }

    /// <summary>
    /// Called only for a fill below 1. The rectangle is a copy, so moving its edges does not move
    /// the image.
    /// </summary>
    private static SKPath FilledPart(Engine.Picture picture, SKRect place)
    {
        float fill = picture.Fill;
        using var part = new SKPathBuilder();
        switch (picture.FillWay)
        {
            case FillWay.LeftToRight:
                place.Right = place.Left + place.Width * fill;
                part.AddRect(place);
                break;
            case FillWay.RightToLeft:
                place.Left = place.Right - place.Width * fill;
                part.AddRect(place);
                break;
            case FillWay.TopToBottom:
                place.Bottom = place.Top + place.Height * fill;
                part.AddRect(place);
                break;
            case FillWay.BottomToTop:
                place.Top = place.Bottom - place.Height * fill;
                part.AddRect(place);
                break;
            default:
                // A piece of pie that reaches beyond the corners.
                var around = place;
                // A place of 100 by 100 becomes 300 by 300, so the arc has a radius of 150 while
                // the corners are only about 71 from the middle.
                around.Inflate(place.Width, place.Height);
                part.MoveTo(place.MidX, place.MidY);
                // Starts at the top, as -90 degrees points upwards. A fill of 0.25 sweeps 90
                // degrees and shows the top right quarter when clockwise, the top left one
                // otherwise.
                part.ArcTo(around, -90, picture.FillWay == FillWay.Clockwise ? 360 * fill : -360 * fill, forceMoveTo: false);
                part.Close();
                break;
        }

        return part.Detach();
    }
}

/*
 * Turns a sign's text or picture into a sprite on the shared sheet, at the pixel height it is
 * shown at. A request is reduced to a key, and a sprite already stored under that key is handed
 * back at once. Otherwise the text is drawn with a font, or the picture file scaled, into a
 * temporary bitmap, which is then copied into a free box on the sheet. Decoded pictures and the
 * typeface stay in memory until disposal, so that a new size needs no second read.
 */
using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Scurry.Desktop.Board;

/// Numbers, words and pictures that stand on the board, painted when first needed at the size they are shown.
internal sealed class Signs(GL gl, SpriteSheet sheet, Assets assets) : IDisposable
{
    private readonly record struct Key(string Content, bool IsText, int Height, uint Colour, uint Outline);

    /// <summary>
    /// Limits the font size or picture height in pixels; borders come on top.
    /// </summary>
    private const int Tallest = 512;
    private const float OutlineWidth = 0.13f;

    private readonly SpriteStore<Key> _sprites = new(sheet);
    /// <summary>
    /// Null marks a picture that could not be loaded, so that it is looked for and warned about
    /// only once.
    /// </summary>
    private readonly Dictionary<string, SKBitmap?> _pictures = [];
    private SKTypeface? _typeface;

    /// So many times larger than its own height, as its object may be enlarged.
    public Sprite? Of(WorldSign sign, float enlarged)
    {
        // Whole pixels let nearly equal sizes share a sprite: 0.5 high, enlarged 1.2 times at 100
        // pixels per unit, gives 60.
        int height = Math.Clamp((int)MathF.Round(sign.Height * enlarged * sheet.PixelsPerUnit), 4, Tallest);
        // An outline of uint.MaxValue means none. Pictures leave both colours at 0, as they bring
        // their own.
        var key = sign is WorldText text
            ? new Key(text.Text, true, height, text.Colour.Rgb, text.OutlineColour.A > 0 ? text.OutlineColour.Rgb : uint.MaxValue)
            : new Key(((WorldPicture)sign).Picture, false, height, 0, 0);
        if (key.Content.Length == 0)
            return null;

        if (_sprites.TryFind(key, out var sprite))
            return sprite;

        using var bitmap = key.IsText ? Write(key) : Shrink(key);
        return bitmap != null && Lay(bitmap) is { } painted ? _sprites.Keep(key, painted) : null;
    }

    public void Dispose()
    {
        foreach (var picture in _pictures.Values)
            picture?.Dispose();

        _typeface?.Dispose();
    }

    private SKBitmap? Write(Key key)
    {
        _typeface ??= assets.Read("Fonts/fredoka-bold") is { } file ? SKTypeface.FromData(SKData.CreateCopy(file)) : SKTypeface.Default;
        using var font = new SKFont(_typeface, key.Height) { Subpixel = true, Edging = SKFontEdging.Antialias };
        // Room for the outline's outer half and one clear pixel: 14 at height 100.
        float border = key.Outline == uint.MaxValue ? 1 : key.Height * OutlineWidth + 1;
        float width = font.MeasureText(key.Content, out var ink);
        var bitmap = NewBitmap((int)MathF.Ceiling(Math.Max(width, ink.Width) + 2 * border), (int)MathF.Ceiling(ink.Height + 2 * border));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        // Ink is measured from the baseline, where Top is usually negative; subtracting it brings
        // the ink's upper left corner to the border.
        float x = border - ink.Left, y = border - ink.Top;
        // The outline comes first, so that the fill covers the half of the stroke that reaches
        // into the letters.
        if (key.Outline != uint.MaxValue)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.StrokeWidth = key.Height * OutlineWidth * 2;
            paint.Color = new SKColor(key.Outline | 0xff000000);
            canvas.DrawText(key.Content, x, y, SKTextAlign.Left, font, paint);
        }

        paint.Style = SKPaintStyle.Fill;
        paint.Color = new SKColor(key.Colour | 0xff000000);
        canvas.DrawText(key.Content, x, y, SKTextAlign.Left, font, paint);
        return bitmap;
    }

    private SKBitmap? Shrink(Key key)
    {
        if (!_pictures.TryGetValue(key.Content, out var picture))
        {
            picture = assets.Read($"Pictures/{key.Content}") is { } file ? SKBitmap.Decode(file) : null;
            _pictures[key.Content] = picture;
            if (picture == null)
                Log.Warning($"There is no picture \"{key.Content}\" for the board.");
        }

        if (picture == null)
            return null;

        // Keeps the proportions: 200 by 100 at height 50 becomes 100 by 50, plus a clear pixel on
        // each side.
        var bitmap = NewBitmap(Math.Max(1, picture.Width * key.Height / picture.Height) + 2, key.Height + 2);
        using var canvas = new SKCanvas(bitmap);
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(
            image, new SKRect(1, 1, bitmap.Width - 1, bitmap.Height - 1), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return bitmap;
    }

    private static SKBitmap NewBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    private unsafe Sprite? Lay(SKBitmap bitmap)
    {
        if (sheet.Place(bitmap.Width, bitmap.Height) is not { } box)
            return null;

        // OpenGL counts rows from below.
        var pixels = new byte[bitmap.Width * bitmap.Height * 4];
        int row = bitmap.Width * 4;
        // Copied row by row, since RowBytes may exceed the visible width. Of three rows, the first
        // lands last.
        for (int y = 0; y < bitmap.Height; y++)
            new ReadOnlySpan<byte>((byte*)bitmap.GetPixels() + y * bitmap.RowBytes, row).CopyTo(pixels.AsSpan((bitmap.Height - 1 - y) * row));

        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, sheet.Picture.Texture);
        gl.TexSubImage2D<byte>(
            TextureTarget.Texture2D, 0, box.Left, box.Bottom, (uint)box.Width, (uint)box.Height,
            PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // Anchored at its middle, so that the sign is centred on its place.
        return new Sprite(box, new Vector2(box.Width / 2f, box.Height / 2f));
    }
}

using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// Paints things onto the sprite sheet as they are seen in the world.
internal sealed class SpriteBrush(SpriteSheet sheet, FineBrush brush)
{
    private const int Edge = 2;

    /// The anchor is the thing's own origin. Several pictures of it lie one above the other in the same sprite.
    /// Null when the sheet is full.
    public Sprite? Paint(Mesh mesh, ModelInstance instance, params Action<View>[] pictures) => Paint(mesh, instance, isHasty: false, pictures);

    public Sprite? Paint(Mesh mesh, ModelInstance instance, bool isHasty, params Action<View>[] pictures)
    {
        float unit = sheet.PixelsPerUnit;
        var (lowest, highest) = instance.AreaOf(mesh, Vector3.UnitX, WorldCamera.Up);
        var swollen = new Vector2(instance.Second.W);
        (lowest, highest) = (lowest - swollen, highest + swollen);
        var anchor = new Vector2(MathF.Ceiling(-lowest.X * unit) + Edge, MathF.Ceiling(-lowest.Y * unit) + Edge);
        int width = (int)(anchor.X + MathF.Ceiling(highest.X * unit)) + Edge, height = (int)(anchor.Y + MathF.Ceiling(highest.Y * unit)) + Edge;
        if (sheet.Place(width, height * pictures.Length) is not { } box)
            return null;

        var sprite = new Sprite(box, anchor);
        PaintAnew(sprite, isHasty, pictures);
        return sprite;
    }

    public void PaintAnew(Sprite sprite, bool isHasty, params Action<View>[] pictures)
    {
        var (width, height) = (sprite.Source.Width, sprite.Source.Height);
        brush.Paint(sheet.Picture, sprite.Source, () =>
        {
            for (int i = 0; i < pictures.Length; i++)
                pictures[i](new View(width, height, sprite.Anchor + new Vector2(0, height / pictures.Length * i), sheet.PixelsPerUnit));
        }, isHasty);
    }
}

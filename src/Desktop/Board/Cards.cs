/*
 * Fills the sprite batch with one instance for each thing to be shown, or several for cords,
 * bursts and outlines. Each method finds a sprite, projects the place to the screen and scales the
 * sprite by the ratio of the view's pixels per unit to those of the sheet. OrderOf gives the
 * sorting key, in which smaller means nearer to the player, and smaller depths are nearer too.
 * AddShadow alone works in pixels of the shadow map, so its instances must be drawn apart from the
 * others.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// Turns figures, signs, cords, particles and models into cards, and sorts them by where they stand.
internal sealed class Cards(SpriteBatch batch, SpriteSheet sheet, FigureSprites figures, Signs signs, ModelSprites models)
{
    /// <summary>
    /// The diagonals are 0.7 long each way, about the root of a half, so all eight lie at nearly
    /// the same distance.
    /// </summary>
    private static readonly Vector2[] _around =
    [
        new(1, 0), new(0.7f, 0.7f), new(0, 1), new(-0.7f, 0.7f), new(-1, 0), new(-0.7f, -0.7f), new(0, -1), new(0.7f, -0.7f),
    ];

    /// Signs are read over the heads of those who stand in the next row.
    private const float SignsAhead = 1.1f;

    private static readonly Vector4 _frost = new(0.62f, 0.88f, 1, 1);

    public void AddShadow(Figure figure, ShadowMaps maps)
    {
        var position = figure.Position;
        if (!figure.CastsShadow || figure.Alpha <= 0 || position.Y < -0.05f)
            return;

        var sprite = figures.ShadowOf(figure);
        var ground = ShadowMaps.OnGround(position);
        float size = figure.Object.ToWorld.M22Length();
        // All shadows share order 0, as none has to cover another. Area.Y holds a Z of the world.
        // The shadow pales with height: at 1 it has half its strength, and from 1.4 upwards it
        // stays at 0.3, each times the figure's alpha.
        batch.Add(0, new SpriteInstance
        {
            Place = new Vector4((ground.X - maps.Area.X) * ShadowMaps.PixelsPerUnit, (ground.Z - maps.Area.Y) * ShadowMaps.PixelsPerUnit, 0, 1),
            Axes = new Vector4(size, 0, 0, size),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 1, 0),
            Tint = new Vector4((1 - MathF.Min(0.7f, position.Y * 0.5f)) * figure.Alpha),
        });
    }

    public void Add(Figure figure, View view)
    {
        if (figure.Alpha <= 0)
            return;

        var sprite = figures.Of(figure);
        // Z is the depth, pushed back below for figures deeper than 0.75: at a height of -1.25 by
        // 0.5 * 0.35 = 0.175, and from -1.75 down by the full 0.35.
        var place = view.Project(figure.Position);
        float size = figure.Object.ToWorld.M22Length() * view.PixelsPerUnit / sheet.PixelsPerUnit;
        // Whole pixels keep a standing figure sharp. In one that moves, the rounding would show as
        // jerks.
        if (figure.Pose == Pose.Idle)
            place = place with { X = MathF.Round(place.X), Y = MathF.Round(place.Y) };

        // A card leans towards the player. Under the ground, which is lower beside the board, its head must not come through.
        place.Z += Math.Clamp(-figure.Position.Y - 0.75f, 0, 1) * 0.35f;

        var (tint, shade) = ColoursOf(figure);
        float order = OrderOf(figure.Position);
        var card = new SpriteInstance
        {
            Place = new Vector4(place, figure.Alpha),
            Axes = new Vector4(size, 0, 0, size),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 0, 0),
            Tint = tint,
            Shade = shade,
        };
        if (figure.Outline > 0)
        {
            // The outline is the same sprite in one flat colour, shifted to eight sides. An
            // outline of 0.04 at 50 pixels per unit sticks out by 2 pixels. The greater depth and
            // order keep it behind the figure itself.
            var edge = card;
            edge.Tint = edge.Shade = Rgb(figure.OutlineColour, 0);
            foreach (var side in _around)
            {
                var offset = side * figure.Outline * view.PixelsPerUnit;
                edge.Place = card.Place + new Vector4(offset, 0.05f, 0);
                batch.Add(order + 0.001f, edge);
            }
        }

        batch.Add(order, card);
    }

    public void Add(Burst burst, View view)
    {
        // Full size for the first half of a particle's life, then shrinking evenly: with a quarter
        // left it has half its size.
        foreach (var particle in burst.Particles)
            AddBall(particle.Position, particle.Size * MathF.Min(1, particle.Life / particle.FullLife * 2), particle.Colour, 1, view);
    }

    /// Beads of two shades in turn look like a twisted cord, and sort themselves between the people it winds about.
    public void AddCord(Rope rope, IReadOnlyList<Vector3> line, View view)
    {
        // next is the distance of the coming bead from the start and carries over from one segment
        // to the following, so the spacing stays even around corners. A line without length still
        // gets one bead.
        float travelled = 0, next = 0;
        float length = RopeLine.LengthOf(line);
        int bead = 0;
        for (int i = 0; i + 1 < line.Count; i++)
        {
            float step = Vector3.Distance(line[i], line[i + 1]);
            while (next <= travelled + step && next <= length * rope.Reach)
            {
                // Measured on the whole line, so a cord that has reached halfway shows only the
                // first half of its change in width and colour. Beams fits the whole change into
                // the reached part.
                float part = length > 0 ? next / length : 0;
                float width = float.Lerp(rope.Width, rope.EndWidth ?? rope.Width, part);
                var colour = Colour.Lerp(rope.Colour, rope.EndColour ?? rope.Colour, part);
                if (bead++ % 2 == 1)
                    colour = Colour.Lerp(colour, Colour.White, 0.25f);

                var at = Vector3.Lerp(line[i], line[i + 1], step > 0 ? (next - travelled) / step : 0);
                AddBall(at, width / 2, colour, rope.Alpha, view);
                // Beads are as thick as the cord and less than half of that apart, so they
                // overlap: at a width of 0.1 the step is 0.042. The lower limit keeps the loop
                // going forward when the width is zero.
                next += MathF.Max(0.02f, width * 0.42f);
            }

            travelled += step;
        }
    }

    public void Add(WorldSign sign, View view)
    {
        var scale = sign.Object.ToWorld;
        float enlarged = StepAbove(scale.M22Length());
        // The alpha is asked first, so that no sprite is sought for a sign nobody sees.
        if (sign.Alpha <= 0 || signs.Of(sign, enlarged) is not { } sprite)
            return;

        var place = view.Project(sign.Position);
        // The sprite was painted larger by enlarged, which is taken out again here. A sign of size
        // 1.3 uses the sprite for 1.44 and is drawn at about 0.9 of it.
        float zoom = view.PixelsPerUnit / sheet.PixelsPerUnit / enlarged;
        float width = zoom * scale.M11Length(), height = zoom * scale.M22Length() * (sign.LiesFlat ? WorldCamera.Sin : 1);
        float angle = -float.DegreesToRadians(sign.Angle);
        var (sin, cos) = MathF.SinCos(angle);
        batch.Add(OrderOf(sign.Position) - SignsAhead, new SpriteInstance
        {
            Place = new Vector4(place.X, place.Y, place.Z - 0.3f, sign.Alpha),
            Axes = new Vector4(cos * width, sin * height, -sin * width, cos * height),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 1, 1),
            Tint = sign is WorldPicture ? Rgb(sign.Colour, 1) : Vector4.One,
        });
    }

    /// False for one that has to be drawn as it is.
    public bool TryAdd(Model model, bool isResting, View view)
    {
        if (models.Of(model, isResting) is not { } sprite)
            return false;

        var place = view.Project(model.Position);
        if (isResting)
            place = place with { X = MathF.Round(place.X), Y = MathF.Round(place.Y) };

        var box = WorldBox.Of(model);
        // Order and depth both go by the near upper edge, not by the model's middle, so that it
        // covers a figure standing inside its box.
        var nearest = new Vector3(model.Position.X, box.Highest.Y, box.Lowest.Z);
        float size = model.Object.ToWorld.M11Length() * view.PixelsPerUnit / sheet.PixelsPerUnit;
        batch.Add(OrderOf(nearest), new SpriteInstance
        {
            Place = new Vector4(place.X, place.Y, view.Project(nearest).Z, model.Alpha),
            Axes = new Vector4(size, 0, 0, size),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 1, 1),
            Tint = Vector4.One,
        });
        return true;
    }

    /// Signs are painted for a few sizes only, or those that grow would need a new sprite in each frame.
    private static float StepAbove(float size)
    {
        // Rounds up to a power of 1.2, so sprites are mostly shrunk, which looks better than
        // enlarging. The 0.05 lets a size just above a step, by less than one percent, keep that
        // step. Size 0 gives the least value, 0.5.
        const float Step = 1.2f;
        return MathF.Max(0.5f, MathF.Pow(Step, MathF.Ceiling(MathF.Log(size, Step) - 0.05f)));
    }

    /// Whoever stands nearer to the player covers the others, however high they are. Neighbours in a row keep their order.
    private static float OrderOf(Vector3 place) => place.Z - place.Y * 0.01f + place.X * 0.001f;

    private static (Vector4 Tint, Vector4 Shade) ColoursOf(Figure figure)
    {
        var tint = Rgb(figure.Colour, 1);
        switch (figure.Look)
        {
            case FigureLook.Grey:
                // Brightness by weights that add up to 1, pressed into the range from 0.25 to 0.75
                // for colours between 0 and 1. Pure red becomes 0.25 + 0.5 * 0.3 = 0.4.
                tint = new Vector4(new Vector3(0.25f + 0.5f * Vector3.Dot(tint.AsVector3(), new Vector3(0.3f, 0.6f, 0.1f))), 0.6f);
                break;
            case FigureLook.Frozen:
                tint = Vector4.Lerp(tint, _frost, 0.8f) with { W = 1.7f };
                break;
            case FigureLook.Hidden:
                tint = new Vector4(0.30f, 0.27f, 0.42f, 0.8f);
                break;
        }

        // A shade of the figure's own holds only for the plain look, since it would not fit the
        // changed tints. The others get theirs from Deep, which turns white into 0.69, 0.57, 0.98.
        // A full flash makes tint and shade both white, so the shading vanishes.
        var shade = figure.Shade is { } own && figure.Look == FigureLook.Plain ? Rgb(own, 1) : Deep(tint);
        float flash = Math.Clamp(figure.Flash, 0, 1);
        return (Vector4.Lerp(tint, Vector4.One, flash), Vector4.Lerp(shade, Vector4.One, flash));
    }

    /// The same as deep() in Shaders.Light.
    private static Vector4 Deep(Vector4 colour) =>
        (colour * colour * new Vector4(0.56f, 0.46f, 0.76f, 0) + colour * new Vector4(0.13f, 0.11f, 0.22f, 0)) with { W = 1 };

    private static Vector4 Rgb(Colour colour, float last) => new(colour.R, colour.G, colour.B, last);

    private void AddBall(Vector3 at, float radius, Colour colour, float opacity, View view)
    {
        var sprite = figures.Ball;
        var place = view.Project(at);
        // The scale is the diameter, so the ball's sprite has to be one unit across. Its depth is
        // brought forward by the radius, to the front of the ball.
        float size = radius * 2 * view.PixelsPerUnit / sheet.PixelsPerUnit;
        var tint = Rgb(colour, 1);
        batch.Add(OrderOf(at), new SpriteInstance
        {
            Place = new Vector4(place.X, place.Y, place.Z - radius, opacity * colour.A),
            Axes = new Vector4(size, 0, 0, size),
            Source = sprite.Area,
            Anchor = new Vector4(sprite.Anchor, 1, 0),
            Tint = tint,
            Shade = Deep(tint),
        });
    }
}

/// <summary>
/// Lengths of the matrix rows, which give the scale along the thing's own X and Y axes however it
/// is turned. M11 alone would be 0 for a thing turned by a quarter about Y, while its row keeps the
/// full length.
/// </summary>
internal static class MatrixLengths
{
    public static float M11Length(this Matrix4x4 matrix) => new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();

    public static float M22Length(this Matrix4x4 matrix) => new Vector3(matrix.M21, matrix.M22, matrix.M23).Length();
}

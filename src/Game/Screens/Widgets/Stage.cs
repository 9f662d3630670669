using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The little world behind a page, where people act out what it is about. Things stand where they are to be seen:
/// places are design pixels of the screen.
///   var stage = new Stage(pixelsPerUnit: 190);
///   stage.PutFigure(ColorType.Yellow, stage.At(540, 1080), scale: 1.5f, Pose.Jump);
/// While it is active, the player sees it instead of the board.
public sealed class Stage : Component
{
    /// People seen from close by lean back to look at the player.
    private const float Lean = -30;

    /// From a cloud to its next ones, in design pixels.
    private const float AcrossThePage = 1640;

    private readonly WorldCamera _camera;

    public Stage(float pixelsPerUnit, Colour? far = null, Colour? near = null)
    {
        _camera = Put(new WorldCamera { Size = WorldCamera.DesignHeight / 2 / pixelsPerUnit }, WorldCamera.Forward * -30);
        Put(new Backdrop { Height = -16, Far = far ?? 0x6fd0ff, Near = near ?? 0xa08cff }, default);
    }

    public T Put<T>(T thing, Vector3 at, float scale = 1)
        where T : Component
    {
        Attach(thing);
        thing.LocalPosition = at;
        thing.LocalScale = new Vector3(scale);
        return thing;
    }

    public Vector3 At(float x, float y, float height = 0) => _camera.ToWorld(new Vector2(x, y), height);

    /// Where the player sees a place of the stage.
    public Vector2 OnScreen(Vector3 place) => _camera.ToScreen(place);

    public Model Put(Shape shape, Colour colour, Vector3 at, float scale = 1) => Put(new Model(shape, colour), at, scale);

    /// Facing 180 looks to the player.
    public Figure PutFigure(ColorType colour, Vector3 at, float scale, Pose pose = Pose.Idle, float facing = 180, bool leans = false)
    {
        var figure = Put(new Figure { Colour = Palette.Of(colour), Pose = pose }, at, scale);
        figure.LocalRotation = Turn.Degrees(leans ? Lean : 0, facing, 0);
        return figure;
    }

    public Island PutIsland(float x, float y, float scale, LevelDifficulty difficulty = LevelDifficulty.Normal) =>
        Put(new Island(DifficultyLook.Of(difficulty)), At(x, y), scale);

    /// Soft light from behind somebody, on any sky. It fades out beside the page, in wide windows.
    public void PutGlow(float x, float y, Colour light, float length = 9) =>
        PutRays(x, y, count: 14, breadth: 0.5f, from: 0.04f, brightest: length, to: 2 * length, light.WithAlpha(light.A * 0.8f));

    /// From one island to the next, in a soft bend.
    public void PutStones(Vector2 from, Vector2 over, Vector2 to, int count, float scale)
    {
        for (int i = 0; i < count; i++)
        {
            float t = (i + 0.5f) / count;
            var place = Vector2.Lerp(Vector2.Lerp(from, over, t), Vector2.Lerp(over, to, t), t);
            Put(IslandShapes.Stone, Colour.White, At(place.X, place.Y), scale * (1 - 0.15f * t));
        }
    }

    /// In a wide window more of them are seen beside the page.
    public void PutCloud(float x, float y, float scale)
    {
        Put(x, y);
        Put(x - AcrossThePage, y - 170);
        Put(x + AcrossThePage, y + 130);

        void Put(float x, float y) =>
            this.Put(new Model(IslandShapes.Cloud, Colour.White) { Surface = Surface.Cloud, Shade = 0xd9e3ff, CastsShadow = false }, At(x, y, -1.6f), scale);
    }

    /// Soft light that spreads from behind somebody who has earned it.
    public void PutRays(float x, float y, int count, float length, float from = 1.2f) =>
        PutRays(x, y, count, breadth: 0.28f, from, brightest: float.Lerp(from, length, 0.3f), to: length, Colour.White.WithAlpha(0.5f));

    /// The breadth is that of a ray, as part of its share of the circle.
    private void PutRays(float x, float y, int count, float breadth, float from, float brightest, float to, Colour light)
    {
        float spread = MathF.Tau / count, width = spread * breadth;
        var middle = At(x, y, -2);
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.5f) * spread;
            var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle) / WorldCamera.Sin);
            PutRay(from, brightest, light.WithAlpha(0), light);
            PutRay(brightest, to, light, light.WithAlpha(0));

            void PutRay(float near, float far, Colour colour, Colour endColour) => Put(
                new Rope { Kind = RopeKind.Ray, Points = [middle + way * near, middle + way * far], Width = near * width, EndWidth = far * width, Colour = colour, EndColour = endColour },
                default);
        }
    }
}

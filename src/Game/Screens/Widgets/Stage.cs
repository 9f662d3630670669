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
    public void PutGlow(float x, float y, Colour light, int count = 14, float length = 9)
    {
        const float Begin = 0.04f;
        var middle = At(x, y, -2);
        float width = MathF.Tau / count * 0.5f;
        var brightest = light.WithAlpha(light.A * 0.8f);
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.5f) * MathF.Tau / count;
            var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle) / WorldCamera.Sin);
            PutRay(Begin, length, light.WithAlpha(0), brightest);
            PutRay(length, 2 * length, brightest, light.WithAlpha(0));

            void PutRay(float near, float far, Colour colour, Colour endColour) => Put(
                new Rope { Kind = RopeKind.Ray, Points = [middle + way * near, middle + way * far], Width = near * width, EndWidth = far * width, Colour = colour, EndColour = endColour },
                default);
        }
    }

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
            this.Put(new Model(IslandShapes.Cloud, Colour.White) { Shade = 0xd9e3ff, CastsShadow = false }, At(x, y, -1.6f), scale);
    }

    /// Soft light that spreads from behind somebody who has earned it.
    public void PutRays(float x, float y, int count, float length, Colour? colour = null, float from = 1.2f)
    {
        const float Brightest = 0.3f;
        float spread = MathF.Tau / count, width = spread * 0.28f;
        var middle = At(x, y, -2);
        var light = colour ?? Colour.White.WithAlpha(0.5f);
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.5f) * spread;
            var way = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle) / WorldCamera.Sin);
            float turn = float.Lerp(from, length, Brightest);
            PutRay(from, turn, light.WithAlpha(0), light);
            PutRay(turn, length, light, light.WithAlpha(0));

            void PutRay(float near, float far, Colour colour, Colour endColour) => Put(
                new Rope { Kind = RopeKind.Ray, Points = [middle + way * near, middle + way * far], Width = near * width, EndWidth = far * width, Colour = colour, EndColour = endColour },
                default);
        }
    }
}

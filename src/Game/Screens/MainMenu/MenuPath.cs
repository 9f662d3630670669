using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The islands of the next levels and what leads from one to the other, among clouds.
internal static class MenuPath
{
    /// Where they are seen, the player's level first, and how large.
    public static readonly (float X, float Y, float Scale)[] Islands = [(540, 1170, 0.87f), (738, 745, 0.38f), (345, 640, 0.37f), (640, 455, 0.32f)];

    /// Where the way into the next level is seen.
    public static readonly Vector2 Hole = new(Islands[0].X, Islands[0].Y);

    private static readonly Shape _glow = new("Island glow", static mesh => mesh
        .Loft([Ring.Round(2.02f, 0.02f), Ring.Round(2.2f, 0), Ring.Round(2.02f, -0.02f)], open: true));

    public static Island[] Build(Stage stage)
    {
        stage.PutCloud(60, 420, 0.8f);
        stage.PutCloud(1000, 560, 0.7f);
        stage.PutCloud(70, 1040, 0.7f);
        stage.PutCloud(1075, 1045, 0.75f);
        stage.PutStones(new(790, 985), new(835, 930), new(790, 865), 2, 1);
        stage.PutStones(new(625, 700), new(560, 650), new(465, 655), 3, 0.9f);
        stage.PutStones(new(400, 555), new(430, 480), new(560, 462), 4, 0.75f);
        return [.. Islands.Select(place => stage.PutIsland(place.X, place.Y, place.Scale))];
    }

    /// Shines around the first island.
    public static Model PutGlow(Stage stage, LevelDifficulty difficulty)
    {
        var (x, y, scale) = Islands[0];
        var glow = stage.Put(_glow, DifficultyLook.Of(difficulty).Style.Face.Top, stage.At(x, y), scale);
        glow.Surface = Surface.Glow;
        glow.CastsShadow = false;
        glow.Active = false;
        return glow;
    }
}

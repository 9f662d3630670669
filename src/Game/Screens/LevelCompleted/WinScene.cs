/*
 * Builds the island with rays and clouds, and lets a crowd rise from its hole and cheer until the
 * component's life ends. LeadIntoLevel hands over to the same crowd for the way into the next
 * level.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The last one home comes up once more and is cheered at.
internal sealed class WinScene : Component
{
    private const float FirstJoyAfter = 0.5f;
    private const float JoyEvery = 2.6f;

    /// Where the hole is seen.
    public static readonly Vector2 Hole = new(540, 900);

    private readonly Stage _stage = new(pixelsPerUnit: 190);
    private readonly HoleCrowd _crowd;

    public WinScene()
    {
        _stage.PutRays(540, 720, 14, 5.2f, from: 0.5f);
        _stage.PutCloud(60, 560, 0.7f);
        _stage.PutCloud(1020, 640, 0.8f);
        _stage.PutIsland(Hole.X, Hole.Y, 0.9f);
        Attach(_stage, _crowd = new HoleCrowd(_stage, Hole));
    }

    public Task LeadIntoLevel() => _crowd.LeadIntoLevel(DifficultyLook.Of(LevelDifficulty.Normal).Rim);

    protected override void OnCreated() => Celebrate().Forget();

    private async Task Celebrate()
    {
        await _crowd.Rise();
        await Wait.Seconds(FirstJoyAfter, Lifetime);
        // The loop has no exit of its own: it ends when Lifetime is cancelled and the wait throws.
        // The first cheer comes 0.5 s after the crowd has risen, the others 2.6 s apart.
        while (true)
        {
            _crowd.Rejoice();
            await Wait.Seconds(JoyEvery, Lifetime);
        }
    }
}

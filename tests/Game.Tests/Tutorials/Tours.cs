using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Tutorials;

internal static class Tours
{
    /// For tests that are about something else: these levels begin as they do for players who know them.
    public static void MarkSeen(TestGame game, params ReadOnlySpan<int> levels)
    {
        foreach (int level in levels)
        {
            if (LevelJson.Read(game.Platform.Assets.ReadText($"Levels/level_{level:D3}")!).Tutorial is { } tour)
                game.Platform.Settings.Set($"tutorial_completed_{tour.TutorialId}", 1);
        }
    }
}

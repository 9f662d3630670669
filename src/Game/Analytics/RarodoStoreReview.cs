using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Analytics;

/// Asks the player to rate the game, where it came from a store that can do that. A desktop has none.
public static class RarodoStoreReview
{
    private static readonly PerGame<Func<Task>?> _store = new(static () => null);
    private static readonly PerGame<bool> _isAsking = new(static () => false);

    /// Ends when the player has been asked.
    public static Func<Task>? Store
    {
        get => _store.Value;
        set => _store.Value = value;
    }

    /// Hears whether the player was asked. Nothing comes back when that is happening already.
    public static async Task RequestReview(Action<bool> onResult)
    {
        if (_isAsking.Value)
        {
            RarodoLog.Log("RATE-US", "Review request ignored, another request is already running");
            return;
        }

        _isAsking.Value = true;
        bool isShown = await Ask();
        _isAsking.Value = false;
        onResult(isShown);
    }

    private static async Task<bool> Ask()
    {
        try
        {
            await (Store ?? throw new NotSupportedException("There is no store."))();
            RarodoLog.Log("RATE-US", "The review flow completed");
            return true;
        }
        catch (Exception e)
        {
            RarodoLog.Log("RATE-US", $"The review flow failed: {e.Message}");
            return false;
        }
    }
}

using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// A live event as levels and the menu see it. An event overrides only what it takes part in, and stands in LiveEvents.
/// It is asked whether or not it runs: it may begin with a won level, or have something to say when it is over.
public interface ILiveEvent
{
    /// It runs, and the player takes part: only then is something at stake.
    bool IsActive { get; }

    /// All managers can be asked, and no level has been won or lost yet.
    void Begin()
    {
    }

    /// What it counts is kept until the player is back in the menu.
    void LevelWon(LevelWinData level)
    {
    }

    /// The player has given a level up.
    void LevelLost()
    {
    }

    /// Giving up would end wins in a row, even where nothing hangs on them any more.
    bool HasStreak => false;

    /// What the player would lose by giving up.
    Stake? AtStake => null;

    /// Its place in the menu, made anew for each visit: an EventButton stands at a side, anything else on top. It may
    /// come and go by its own Active. None while the event is switched off.
    UiElement? MenuView => null;

    /// Something comes up by itself in a moment that the player must not miss: nobody plays or turns the page before.
    bool HoldsPlayer => false;

    /// What it has to say when the player comes to the menu: that it begins or is over, or a first tour.
    Task Announce(CancellationToken visit) => Task.CompletedTask;

    /// Its progress may fill the whole screen. The others' waits for it.
    bool CollectsAlone => false;

    /// Credits what levels have brought, and ends when the player has seen it arrive.
    Task CollectProgress(CancellationToken visit) => Task.CompletedTask;

    /// What the progress has led to, once all of it has arrived.
    Task Celebrate(CancellationToken visit) => Task.CompletedTask;
}

/// The amount, such as "x3" or "+16", may be empty, and so may the count at the picture's corner. Multipliers are spoken of together.
public sealed record Stake(string Name, string Picture, string Amount = "", bool IsMultiplier = false, string Count = "");

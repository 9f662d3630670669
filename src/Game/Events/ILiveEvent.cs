using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events;

/// A live event as levels and the menu see it. An event overrides only what it takes part in, and stands in LiveEvents.
public interface ILiveEvent
{
    /// It runs, and the player takes part. Events that don't are not asked anything else.
    bool IsActive { get; }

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

    /// Its place in the menu, made anew for each visit: an EventButton stands at a side, anything else on top.
    UiElement? MenuView => null;

    /// What it has to say when the player comes to the menu: that it begins or is over, or a first tour.
    Task Announce() => Task.CompletedTask;

    /// Credits what levels have brought, and ends when the player has seen it arrive.
    Task CollectProgress() => Task.CompletedTask;
}

/// The amount, such as "x3" or "+16", may be empty, and so may the count at the picture's corner. Multipliers are spoken of together.
public sealed record Stake(string Name, string Picture, string Amount = "", bool IsMultiplier = false, string Count = "");

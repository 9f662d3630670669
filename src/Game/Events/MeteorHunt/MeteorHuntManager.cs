using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Events.MeteorHunt;

/// Runs the meteor hunt. No hunt takes place yet.
public sealed class MeteorHuntManager : IManager, ILiveEvent
{
    /// The place of a reward that the player has reached in the hunt.
    public Signal<int> OnRewardClaimed { get; } = new();

    public bool IsReady => true;

    /// Leads the running hunt.
    public MeteorHuntMediator? Mediator => null;

    public bool IsEventActive => false;

    public bool IsActive => IsEventActive;

    public bool HasStreak => ServiceLocator.DataManager.PlayerSaveDataStorage.MeteorHuntSaveData.ConsecutiveWins > 0;

    public Stake? AtStake => HasStreak ? new("Meteor Hunt multiplier", "comet", $"x{TokenMultiplier}", IsMultiplier: true) : null;

    /// Tokens count this many times after the player's wins in a row.
    public int TokenMultiplier => 1;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();
}

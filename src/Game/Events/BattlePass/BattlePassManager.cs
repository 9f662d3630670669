using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.BattlePass;

/// Runs the seasons of the battle pass. There is none yet.
public sealed class BattlePassManager : IManager, ILiveEvent
{
    public bool IsReady => true;

    public bool IsActive => GetCurrentBattlePass() != null;

    public event Action? OnPremiumPurchased;

    public void Initialize(GameInstaller installer, Action onReady) => onReady();

    /// The season that runs now.
    public BattlePassRemoteData? GetCurrentBattlePass() => null;

    public void LevelWon(LevelWinData level) => BufferLevelWinExp(level.IsHardLevel, level.IsVeryHardLevel);

    /// Kept until the player is back in the menu, where it flies to the pass.
    public void BufferLevelWinExp(bool isHardLevel, bool isVeryHardLevel)
    {
    }

    /// The player has bought the season's golden side; -1 is the season that runs now.
    public bool IsPremiumActive(int battlePassId) => false;

    /// -1 is the season that runs now.
    public void ActivatePremiumPass(int battlePassId) => Log.Warning($"No Battle Pass data found for Battle Pass ID: {battlePassId}");

    public void PublishPremiumPurchased() => OnPremiumPurchased?.Invoke();
}

using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.BattlePass;

/// Runs the seasons of the battle pass. A season has tiers, each with a free and a golden prize; won levels bring the
/// experience that reaches them. -1 stands for the season that runs now.
public sealed partial class BattlePassManager : IManager, ILiveEvent
{
    private static readonly BattlePassRemoteDataList _noSeasons = new() { BattlePasses = [] };

    private Dictionary<int, BattlePassRemoteData> _seasons = [];
    private BattlePassRemoteData? _current;
    private CancellationToken _lifetime;

    /// The gold pass has been bought.
    public readonly Signal OnPremiumPurchased = new();

    public bool IsReady => true;

    /// Also for players who are not far enough to see it: their levels count already.
    public bool IsActive => GetPlayerData() != null && ServiceLocator.DataManager.level >= StartLevel;

    private static BattlePassPlayerSaveData Player => ServiceLocator.DataManager.PlayerSaveDataStorage.BattlePassStorage;

    private static PaidPass PaidPass => ServiceLocator.DataManager.Record<PaidPass>(PaidPass.Key);

    public void Initialize(GameInstaller installer, Action onReady)
    {
        _lifetime = installer.Lifetime;
        onReady();
    }

    public void Begin()
    {
        // A copy, as months are added to it.
        _seasons = new(JsonController.DeserializeJson("battle_pass_data", _noSeasons, SeasonCheck.IsUsable).BattlePasses!);
        FirstBattlePass.TakeOver(_seasons);
        TimerMonitor.OnTimerExpired.Listen(() => EndSeason().Forget());
        Platform.Current.FocusChanged += hasFocus =>
        {
            if (hasFocus)
                CheckForExpiration().Forget();
        };
        OnRewardClaimed.Listen(ShowButton);
        OnPremiumPurchased.Listen(Thank);
        RefreshBattlePass();
        FlushPendingExp("bp_boot_recovery");
        SyncExtraHearts();
    }

    public void LevelWon(LevelWinData level) => BufferLevelWinExp(level.IsHardLevel, level.IsVeryHardLevel);
}

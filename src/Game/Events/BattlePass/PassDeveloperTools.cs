/*
 * Builds a column of test buttons that change the season's saved state at once, without playing.
 * Whether the column is active is decided when Build runs, from the installer's admin flag.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Events.BattlePass;

/// Buttons on the page for those to whom remote values have opened the developer's options.
internal static class PassDeveloperTools
{
    private const int MuchExp = 100;

    public static Column Build(Action showAround) => new()
    {
        Gap = 10,
        Anchor = Anchor.TopLeft,
        Offset = new(30, 220),
        Active = GameInstaller.Instance!.IsAdminPanelActive,
        Children =
        {
            Tool("Begin anew", BeginAnew),
            Tool($"+{MuchExp}", static () => ServiceLocator.BattlePassManager.AddExp(MuchExp)),
            Tool("Next month", static () => Platform.Current.Settings.Set("BPTimeDataSet", 1)),
            Tool("Tour", showAround, key: "T"),
        },
    };

    private static Button Tool(string text, Action act, string key = "") => new(text, act) { Size = new(230, 64), Style = ButtonStyle.Blue, Key = key };

    /// <summary>
    /// Setting BPTimeDataSet to 0 takes back the 1 that "Next month" writes. The record is then
    /// emptied inside one SaveTogether, and RefreshBattlePass comes last so that it works on the
    /// emptied record and not on old progress.
    /// </summary>
    private static void BeginAnew()
    {
        var record = ServiceLocator.DataManager.PlayerSaveDataStorage;
        Platform.Current.Settings.Set("BPTimeDataSet", 0);
        Rarodo.SaveTogether(() =>
        {
            record.BattlePass = new BattlePassStorageData();
            record.BattlePassTutorial = record.BattlePassInfoShow = false;
            record.BattlePassStorage.PendingRewards.Clear();
            record.BattlePassStorage.BattlePasses.Remove(ServiceLocator.BattlePassManager.GetCurrentBattlePassId());
            ServiceLocator.BattlePassManager.RefreshBattlePass();
        });
    }
}

/*
 * Copies the parts of the save record and the settings that shape a level into a StartSnapshot,
 * and writes the record's part back before a replay. GameLauncher calls Build once a level has
 * been generated while recording is on. Build and ApplySnapshotForReplay mirror each other, so a
 * record field added to one belongs in the other too. Of the pinned settings, just the orb
 * progress is put back here.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay.Journey;

/// Takes down what of the player's record shapes a level, and brings it back for a replay.
public static class SnapshotBuilder
{
    private const string OrbProgress = "rainbowOrb.progress";

    private static readonly PerGame<bool> _pinsLevelJson = new(static () => false);

    /// For levels that are still being worked on: recordings then hold the whole file.
    public static bool PinLevelJson
    {
        get => _pinsLevelJson.Value;
        set => _pinsLevelJson.Value = value;
    }

    /// <summary>
    /// The level's text is kept only while PinLevelJson is on; otherwise LevelJsonText is null and
    /// LevelId alone names the level.
    /// </summary>
    public static StartSnapshot Build(int levelId, string levelJsonText)
    {
        var data = ServiceLocator.DataManager;
        var record = data.PlayerSaveDataStorage;
        var snapshot = new StartSnapshot
        {
            LevelId = levelId,
            LevelJsonText = PinLevelJson ? levelJsonText : null,
            CapturedAtUtc = Now,
            RngSeed = Random.Shared.Next(int.MinValue, int.MaxValue),
            PlayerLevel = record.Level,
            AlienWinStreak = record.alienWinStreak,
            WinStreak = record.winStreak,
            UfoBoosterCount = record.UfoBooster,
            RainbowBoosterCount = record.RainbowBooster,
            ExtraSlotBoosterCount = record.ExtraSlotBooster,
            LoopLevelId = record.LoopLevelID,
            LoopId = record.LoopID,
            LastPlayedUniqueLevel = record.LastPlayedUniqueLevel,
            IsLooped = record.IsLooped,
        };
        Pin("addTimerKeepPlayingSeconds", data.JsonController.addTimerKeepPlayingSeconds);
        // Without drop data both ufoDrop keys are absent from the snapshot, rather than pinned to
        // a default.
        if (data.JsonController.UfoDropDataJson is { } drop)
        {
            Pin("ufoDrop.isActiveTest", drop.isActiveTest);
            Pin("ufoDrop.activeLevel", drop.activeLevel);
        }

        Pin(OrbProgress, record.RainbowOrbProgress);
        return snapshot;

        // Invariant text reads the same on every device: 2.5 becomes "2.5", even where the local
        // culture writes a comma.
        void Pin(string key, IConvertible value) => snapshot.PinnedRemoteConfig[key] = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Overwrites the live record in memory and doesn't call SaveStorage itself.
    /// </summary>
    public static void ApplySnapshotForReplay(StartSnapshot snapshot)
    {
        var record = ServiceLocator.DataManager.PlayerSaveDataStorage;
        record.Level = snapshot.PlayerLevel;
        record.alienWinStreak = snapshot.AlienWinStreak;
        record.winStreak = snapshot.WinStreak;
        record.UfoBooster = snapshot.UfoBoosterCount;
        record.RainbowBooster = snapshot.RainbowBoosterCount;
        record.ExtraSlotBooster = snapshot.ExtraSlotBoosterCount;
        record.LoopLevelID = snapshot.LoopLevelId;
        record.LoopID = snapshot.LoopId;
        record.LastPlayedUniqueLevel = snapshot.LastPlayedUniqueLevel;
        record.IsLooped = snapshot.IsLooped;
        // A missing key gives null, which fails to parse just as damaged text does; the record
        // then keeps its present progress.
        if (int.TryParse(snapshot.PinnedRemoteConfig.GetValueOrDefault(OrbProgress), CultureInfo.InvariantCulture, out int progress))
            record.RainbowOrbProgress = progress;
    }

    internal static string Now => Platform.Current.Clock.GetUtcNow().UtcDateTime.ToString("O");
}

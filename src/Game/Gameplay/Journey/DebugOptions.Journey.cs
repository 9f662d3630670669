/*
 * Debug options for playing, pinning and deleting recordings. The chosen file is looked up anew on
 * each read, so both the name shown and PlayRecording follow a changed number or a changed list.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Gameplay.Journey;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    /// <summary>
    /// The number counts from 1 and the list from 0. A number outside the list gives null: with
    /// three recordings, both 0 and 4 do.
    /// </summary>
    private string? ChosenRecording => JourneyStorage.List().ElementAtOrDefault(RecordingToPlay - 1);

    /// 1 is the newest.
    [Category("Recordings"), Sort(0), DisplayName("Recording to Play")]
    public int RecordingToPlay { get; set; } = 1;

    /// <summary>
    /// GetFileName returns null for null, which is what lets "none" appear.
    /// </summary>
    [Category("Recordings"), Sort(1), DisplayName("File")]
    public string RecordingFile => Path.GetFileName(ChosenRecording) ?? "none";

    [Category("Recordings"), Sort(2)]
    public void PlayRecording()
    {
        if (ChosenRecording is not { } file)
        {
            Log.Warning("There is no such recording");
            return;
        }

        ShowGame();
        PlaybackController.Play(file);
    }

    /// New recordings hold the level's file, so that they can be played when the level has changed.
    [Category("Recordings"), Sort(3)]
    public bool PinLevelJson
    {
        get => SnapshotBuilder.PinLevelJson;
        set => SnapshotBuilder.PinLevelJson = value;
    }

    /// <summary>
    /// The deletion itself happens while the text for the log is put together.
    /// </summary>
    [Category("Recordings"), Sort(4)]
    public void DeleteRecordings() => Log.Info($"{JourneyStorage.PurgeAll()} recordings deleted");
}

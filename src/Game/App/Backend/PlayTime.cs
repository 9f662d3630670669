using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// How long the game has been played, over all sessions. Time with another window in front does not count.
internal sealed class PlayTime
{
    private const string FileName = "Time_Spend";

    private long _before = Utils.IsFileExists(FileName) ? Utils.ReadLongFromFile(FileName, 0) : 0;
    private double? _since = Time.UnscaledNow;

    public long Milliseconds => _before + (long)((Time.UnscaledNow - (_since ?? Time.UnscaledNow)) * 1000);

    public void SetRunning(bool isRunning)
    {
        _before = Milliseconds;
        _since = isRunning ? Time.UnscaledNow : null;
        if (!isRunning)
            Utils.SaveToFile(FileName, _before.ToString(CultureInfo.InvariantCulture));
    }
}

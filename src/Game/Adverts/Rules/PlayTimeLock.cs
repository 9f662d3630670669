using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// Shut until the game has been played for so many seconds, over all sessions. It counts on by itself from here.
internal sealed class PlayTimeLock(int seconds)
{
    private readonly int _left = seconds - (int)((RarodoCore.Instance?.timeSpend ?? 0) / 1000);
    private readonly double _since = Time.UnscaledNow;

    public int SecondsLeft => Math.Max(0, _left - (int)(Time.UnscaledNow - _since));

    /// It opens a second after the last one has run out.
    public bool IsShut => _left > 0 && Time.UnscaledNow - _since < _left + 1;
}

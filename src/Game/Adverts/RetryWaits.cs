using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// How long to wait after each failure: longer and longer, and then from the beginning.
internal sealed class RetryWaits
{
    private static readonly List<string> _usual = ["2", "4", "8", "16"];

    private readonly int[] _seconds = [.. (RarodoCore.Instance?.openResponse?.ad_config?.GetList("retry_periods", _usual) ?? _usual)
        .Select(static text => int.TryParse(text, CultureInfo.InvariantCulture, out int seconds) ? seconds : 0)];

    private int _next;

    public async Task WaitForNext(CancellationToken token)
    {
        int seconds = _seconds[_next];
        _next = (_next + 1) % _seconds.Length;
        await Wait.RealSeconds(seconds, token);
    }

    public void BeginAnew() => _next = 0;
}

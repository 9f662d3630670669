namespace Scurry.Game.Tests.Social;

/// The first request is on its way until GoOn; all others overtake it.
internal sealed class LateRequest(HttpMessageHandler network) : DelegatingHandler(network)
{
    private readonly TaskCompletionSource _going = new();
    private bool _isOnItsWay;

    public void GoOn() => _going.SetResult();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (!_isOnItsWay)
        {
            _isOnItsWay = true;
            await _going.Task;
        }

        return await base.SendAsync(request, cancellationToken);
    }
}

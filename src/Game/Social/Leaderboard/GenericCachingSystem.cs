using Scurry.Engine;

namespace Scurry.Game.RarodoSocial;

/// Keeps a value for some seconds and fetches it once for all who ask meanwhile.
public sealed class GenericCachingSystem<T>(Action<Action<T>, Action<string>> dataRequestAction, int cachingIntervalSeconds, T? initValues = null)
    where T : class
{
    private readonly List<Action<T>> _waitingResponses = [];
    private T? _cachedData = initValues;
    private long _cachedAt = Clock.GetTimestamp();
    private bool _requestInProgress;

    private static TimeProvider Clock => Platform.Current.Clock;

    public void GetData(Action<T> response, Action<string>? onError)
    {
        if (_cachedData != null && Clock.GetElapsedTime(_cachedAt).TotalSeconds <= cachingIntervalSeconds)
        {
            response(_cachedData);
            return;
        }

        // After an error one waits on for the next answer.
        _waitingResponses.Add(response);
        if (_requestInProgress)
            return;

        _requestInProgress = true;
        dataRequestAction(Keep, error =>
        {
            _requestInProgress = false;
            onError?.Invoke(error);
        });
    }

    /// Who is waiting is never answered.
    public void ClearCache()
    {
        _cachedData = null;
        _requestInProgress = false;
        _waitingResponses.Clear();
    }

    private void Keep(T data)
    {
        (_cachedData, _cachedAt, _requestInProgress) = (data, Clock.GetTimestamp(), false);
        Action<T>[] waiting = [.. _waitingResponses];
        _waitingResponses.Clear();
        foreach (var response in waiting)
            response(data);
    }
}

namespace Scurry.Game.Adverts;

/// Learns which of two units finds the better adverts, and asks them in its own order.
public interface IAdvertOptimiser
{
    event Action<AdvertNews>? News;

    /// As it knows the player.
    string UserId { get; }

    bool HasConsent { set; }

    /// Calls back with true when this player is one of those who are left alone, to compare.
    void Start(string appId, Action<bool> onReady);

    void UseTracks(TVAdFormat format, string track1, string track2);

    void Load(TVAdFormat format);

    /// Null while it has no advert.
    string? ReadyUnit(TVAdFormat format);

    void Show(TVAdFormat format);
}

namespace Scurry.Game.Gameplay;

/// A hole that closes after so many people.
public interface ICountedPortal
{
    bool IsCountedPortalActive { get; }

    int CountedPortalRemaining { get; }

    bool IsCountedPortalColor(ColorType color);

    /// The UFO delivered one of its people.
    void DecrementForUfoPick();
}

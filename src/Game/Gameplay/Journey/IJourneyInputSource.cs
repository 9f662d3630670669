namespace Scurry.Game.Gameplay.Journey;

/// Who plays a level in the player's place.
public interface IJourneyInputSource
{
    StartSnapshot? GetSnapshot();

    bool HasNext { get; }

    JourneyEvent? Peek();

    /// What Peek has shown; it is over then.
    JourneyEvent? Consume();
}

/// Does again what was recorded.
public sealed class RecordedJourneyInputSource(JourneySession session) : IJourneyInputSource
{
    private int _cursor;

    public StartSnapshot? GetSnapshot() => session.Snapshot;

    public bool HasNext => _cursor < session.Events.Count;

    public JourneyEvent? Peek() => HasNext ? session.Events[_cursor] : null;

    public JourneyEvent? Consume() => HasNext ? session.Events[_cursor++] : null;
}

/// Only brings the level up, and leaves it to whoever wants to play it.
public sealed class AIJourneyInputSource(StartSnapshot snapshot) : IJourneyInputSource
{
    public StartSnapshot? GetSnapshot() => snapshot;

    public bool HasNext => false;

    public JourneyEvent? Peek() => null;

    public JourneyEvent? Consume() => null;
}

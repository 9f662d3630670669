using Newtonsoft.Json;

namespace Scurry.Game.Gameplay.Journey;

/// Something the player did, or what came of it.
public abstract class JourneyEvent(string typeTag)
{
    /// Since the level began.
    public long ElapsedMs { get; set; }

    [JsonIgnore]
    public string TypeTag => typeTag;
}

public sealed class LevelStartEvent() : JourneyEvent("level_start")
{
    /// Known only while the level is recorded: files hold it once, before all events.
    public StartSnapshot? Snapshot { get; set; }
}

public sealed class LevelEndEvent() : JourneyEvent("level_end")
{
    public LevelResult Result { get; set; }

    public int MoveCount { get; set; }

    public int FailCount { get; set; }
}

public sealed class TapPortalEvent() : JourneyEvent("tap_portal")
{
    /// The rainbow orb is recorded like a hole that stands beside the board.
    public const string RainbowOrb = "Rainbow Orb";

    public Vector2Int GridPos { get; set; }

    public string? ObjectName { get; set; }
}

public sealed class TapStickmanEvent() : JourneyEvent("tap_stickman")
{
    public Vector2Int GridPos { get; set; }

    public ColorType Color { get; set; }

    public string? ObjectName { get; set; }
}

public sealed class TapEmptyEvent() : JourneyEvent("tap_empty");

public sealed class BoosterActivatedEvent() : JourneyEvent("booster_activated")
{
    public BoosterType BoosterType { get; set; }
}

/// Used up, or put away unused.
public sealed class BoosterCompletedEvent() : JourneyEvent("booster_completed");

public sealed class KeepPlayingAcceptedEvent() : JourneyEvent("keep_playing_accepted");

public sealed class KeepPlayingRejectedEvent() : JourneyEvent("keep_playing_rejected");

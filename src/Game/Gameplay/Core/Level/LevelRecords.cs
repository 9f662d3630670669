using System.ComponentModel;
using Newtonsoft.Json;

namespace Scurry.Game.Gameplay;

/// A level file: the board, what stands on it, and the targets behind it.
public sealed class LevelConfig
{
    public int GridWidth { get; set; } = 6;

    public int GridHeight { get; set; } = 6;

    [DefaultValue(4), JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public int SlotCount { get; set; } = 4;

    /// How many rows of targets the camera shows.
    [DefaultValue(3), JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public int VisibleTargetCount { get; set; } = 3;

    public List<LevelObjectData?> Objects { get; set; } = [];

    /// One list for each column, from left to right, its front target first.
    public List<List<TargetData?>?> Targets { get; set; } = [];

    public TutorialData? Tutorial { get; set; }
}

/// One thing on the board. A kind adds its own fields and, if it is larger than one cell, its size.
public abstract class LevelObjectData
{
    /// Needed only when another record refers to it.
    public string? Id { get; set; }

    /// The covered cell with the lowest x and y.
    [JsonProperty("gridPos")]
    public Vector2Int GridPosition { get; set; }

    /// A hole that a key must open.
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public bool IsLocked { get; set; }

    /// A hole that carries the key to the first of its references.
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public bool IsKey { get; set; }

    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)]
    public ColorType KeyTargetColor { get; set; }

    [JsonProperty("refs")]
    public string[]? ReferenceIds { get; set; }

    /// The kind's name: that of the record without "Data".
    [JsonIgnore]
    public string ObjectType => Kinds.NameOf(GetType());

    /// In cells.
    [JsonIgnore]
    public virtual Vector2Int GridSize => Vector2Int.One;
}

/// One target. Its place in the file's lists decides where it stands.
public abstract class TargetData
{
    public string? Id { get; set; }

    public int Column { get; set; }

    /// 0 is the front.
    public int Row { get; set; }

    /// How many people fill it.
    public int Capacity { get; set; } = 1;

    [JsonProperty("refs")]
    public string[]? ReferenceIds { get; set; }

    [JsonProperty("type")]
    public string TargetType => Kinds.NameOf(GetType());
}

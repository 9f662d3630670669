namespace Scurry.Game.Screens;

/// What new levels introduce, in the order in which the level list counts them.
public sealed record FeatureUnlocks(string Name, string Picture, string Explanation)
{
    public static readonly IReadOnlyList<FeatureUnlocks> All =
    [
        new("Locked holes", "lock", "A locked hole opens\nas soon as its key is free."),
        new("Frozen holes", "ice-cube", "Moves on the board\nbreak the ice."),
        new("Bombs", "bomb", "Empty the hole\nbefore its counter is at zero!"),
        new("Dynamite", "dynamite", "Bring these people home\nbefore their fuse has burnt down!"),
        new("Chained groups", "chain", "People on one rope\nall run together."),
        new("Hidden people", "question", "Their colour shows\nwhen their way is free."),
        new("Walls", "brick", "They go\nwhen everybody beside them has left."),
    ];
}

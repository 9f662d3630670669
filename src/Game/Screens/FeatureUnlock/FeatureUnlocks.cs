namespace Scurry.Game.Screens;

/// What new levels introduce, in the order in which the level list counts them.
public sealed record FeatureUnlocks(string Name, string Picture, string Explanation)
{
    public static readonly IReadOnlyList<FeatureUnlocks> All =
    [
        new("Locked holes", "lock", "A locked hole opens\nas soon as its key is free."),
        new("Frozen holes", "ice-cube", "Moves on the board\nbreak the ice."),
        new("Bombs", "bomb", "Empty the hole\nbefore its counter reaches zero!"),
        new("Dynamite", "dynamite", "Bring these people home\nbefore their fuse burns down!"),
        new("Chained groups", "chain", "People on one chain\nall run together."),
        new("Hidden people", "question", "You see their colour\nonce their way is free."),
        new("Walls", "brick", "They vanish\nonce everybody beside them has left."),
    ];
}

namespace Scurry.Game.Gameplay;

/// Targets that are filled, move up and leave together. Most stand alone in theirs.
public sealed class TargetGroup(Target first)
{
    private readonly List<Target> _targets = [first];

    public IReadOnlyList<Target> Targets => _targets;

    public int Row => _targets[0].Row;

    /// From now on both are one.
    public void Join(TargetGroup other)
    {
        if (other == this)
            return;

        _targets.AddRange(other._targets);
        foreach (var target in other._targets)
            target.Group = this;
    }
}

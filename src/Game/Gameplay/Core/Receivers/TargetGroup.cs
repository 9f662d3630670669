namespace Scurry.Game.Gameplay;

/// Targets that are filled, move up and leave together. Most stand alone in theirs.
public sealed class TargetGroup
{
    private readonly List<Target> _targets = [];

    public IReadOnlyList<Target> Targets => _targets;

    public int Row => _targets.Count > 0 ? _targets[0].Row : 0;

    public void Add(Target target) => _targets.Add(target);
}

using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Rewards of these kinds fly to the element it is added to:
///   counter.Object.Add(new FloatingTarget(ItemSpriteType.Heart));
/// Where several show the same kind, the one that came last gets them, as it lies on top.
public sealed class FloatingTarget(params ItemSpriteType[] targetTypes) : Component
{
    public IReadOnlyList<ItemSpriteType> TargetTypes => targetTypes;

    protected override void OnEnabled() => ParticleService.RegisterTarget(this);

    protected override void OnDisabled() => ParticleService.UnregisterTarget(this);
}

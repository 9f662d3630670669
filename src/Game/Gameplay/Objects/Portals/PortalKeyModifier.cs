using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The key to a locked hole, lying on another one. It comes free with the first of its hole's people who jumps in
/// or is lifted away, and at the latest when none of them is left to come.
public sealed class PortalKeyModifier : Component
{
    private const float FlySeconds = 1;
    private const float ArcHeight = 2;

    private static readonly Shape _shape = new("Key", static mesh => mesh
        .Gloss(0.8f)
        .Hoop(0.3f, 0.2f, at: new(-0.42f, 0.1f, 0))
        .Box(0.95f, 0.2f, 0.2f, corner: 0.09f, at: new(0.3f, 0, 0))
        .Box(0.18f, 0.2f, 0.34f, corner: 0.06f, at: new(0.36f, 0, -0.2f))
        .Box(0.18f, 0.2f, 0.34f, corner: 0.06f, at: new(0.66f, 0, -0.2f)));

    private PortalLockModifier? _lock;

    public bool IsKeyCollected { get; private set; }

    internal Floating Key { get; } = new(_shape, new Vector3(-0.15f, 0.15f, -0.02f)) { Name = "Key" };

    /// A hole of several colours has no colour to wait for.
    private SingleColor? Color => Get<Portal>()?.ColorProperty as SingleColor;

    public void Setup() => Key.Over(Get<Portal>()!);

    public void SetLinkedLockModifier(PortalLockModifier linked)
    {
        _lock = linked;
        Key.Model.Colour = Palette.Of(linked.Get<Portal>()!.KeyColor);
    }

    public void HandleStickmanJumped(Stickman stickman)
    {
        if (IsOurs(stickman))
            CollectKey();
    }

    protected override void OnCreated()
    {
        Listen(GameEvents.OnStickmanPickedByUfo, OnStickmanLifted);
        Listen(GameEvents.OnStickmanJumpedIntoPortal, CollectIfNobodyIsLeft);
    }

    private bool IsOurs(Stickman stickman) => Color is { } color && stickman.ColorProperty.IsColor(color.Color);

    private void OnStickmanLifted(Stickman stickman)
    {
        if (IsOurs(stickman))
            CollectKey();
        else
            CollectIfNobodyIsLeft();
    }

    private void CollectIfNobodyIsLeft()
    {
        if (IsKeyCollected || Color is not { } color)
            return;

        foreach (var stickman in Get<Portal>()!.LevelState.AllStickmen)
        {
            if (stickman.State is StickmanState.Idle or StickmanState.GoingToHole && stickman.ColorProperty.IsColor(color.Color))
                return;
        }

        CollectKey();
    }

    private void CollectKey()
    {
        if (IsKeyCollected)
            return;

        IsKeyCollected = true;
        Key.Rest();
        if (_lock == null)
            return;

        _lock.Unlock();
        FlyTo(_lock);
    }

    private void FlyTo(PortalLockModifier target)
    {
        // Its own hole may close behind it.
        Key.Object.MoveTo(target.Object);
        Vector3 from = Key.Position, to = target.Padlock.Position + new Vector3(0, 0.5f, -0.2f);
        Tween.Spin(Key, new Vector3(0, 90, 0), FlySeconds, Ease.InOutQuad);
        Tween.Run(Key, FlySeconds, t => Key.Position = Arc.At(t, from, to, ArcHeight, across: Ease.InOutQuad), Ease.Linear).Then(() =>
        {
            Key.Active = false;
            target.AnimateUnlock();
        });
    }
}

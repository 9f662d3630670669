/*
 * Holds a portal locked and shows a padlock over it. Setup locks it and needs a Portal on the same
 * object. The key calls Unlock as soon as it is collected, and AnimateUnlock when its flight ends,
 * so the rule changes before the picture does.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Keeps its hole shut until the key comes.
public sealed class PortalLockModifier : Component
{
    private static readonly Shape _padlock = new("Padlock", static mesh => mesh
        .Gloss(0.7f)
        .Hoop(0.3f, 0.14f, at: new(0, 0.14f, 0.34f), colour: 0xe8ebf8)
        .Box(1.05f, 0.36f, 0.85f, corner: 0.22f, edge: 0.12f, colour: 0xffc62e)
        .Cylinder(0.14f, 0.05f, at: new(0, 0.34f, 0.06f), colour: 0x6a4210)
        .Box(0.12f, 0.05f, 0.3f, corner: 0.06f, at: new(0, 0.34f, -0.1f), colour: 0x6a4210));

    public bool IsLocked { get; private set; }

    internal Floating Padlock { get; } = new(_padlock, new Vector3(0, 0.15f, -0.3f)) { Name = "Padlock" };

    public void Setup()
    {
        IsLocked = true;
        Padlock.Over(Get<Portal>()!);
    }

    /// The hole takes people from this moment on, though the padlock still hangs there.
    public void Unlock() => IsLocked = false;

    public void AnimateUnlock()
    {
        Feedback.Moment("unlock");
        // The bobbing stops first, so that it does not go on moving the padlock during the closing
        // animation.
        Padlock.Rest();
        new Sequence(Padlock)
            .Append(Tween.PunchRotation(Padlock, new Vector3(0, 30, 0), 0.2f))
            .Append(Tween.Scale(Padlock, 0, 0.2f, Ease.InBack))
            .Then(() => Padlock.Active = false);
    }
}

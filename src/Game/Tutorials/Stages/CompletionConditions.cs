/*
 * Waits for the thing that ends a stage, in one of several ways. Those built on HappeningCondition
 * hook Happen to a source in Setup; Happen raises a flag, and WaitForCompletion watches the flag.
 * CustomCondition has no source and asks its function again and again. Setup has to come before
 * the wait, since it clears the flag and hooks up, and Cleanup unhooks, so that later taps or
 * signals don't reach a finished condition.
 */
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// What ends a stage.
public interface ITutorialCompletionCondition
{
    void Setup(TutorialStageContext context);

    /// Ends as cancelled when it can no longer come true.
    Task WaitForCompletion(CancellationToken token);

    /// Whatever happens from now on has no meaning.
    void Cleanup();
}

/// Comes true by something that happens once.
public abstract class HappeningCondition : ITutorialCompletionCondition
{
    public event Action? Happened;

    /// <summary>
    /// Stays true until the next Setup, so a tap that comes between Setup and the wait is not lost.
    /// </summary>
    public bool HasHappened { get; private set; }

    public virtual void Setup(TutorialStageContext context) => HasHappened = false;

    public virtual Task WaitForCompletion(CancellationToken token) => Wait.Until(() => HasHappened, token);

    public abstract void Cleanup();

    protected void Happen()
    {
        HasHappened = true;
        Happened?.Invoke();
    }
}

public sealed class ClickAnywhereCondition : HappeningCondition
{
    private TutorialStageContext? _context;

    public override void Setup(TutorialStageContext context)
    {
        base.Setup(context);
        _context = context;
        context.OnBlockerClicked += Happen;
    }

    public override void Cleanup() => _context?.OnBlockerClicked -= Happen;
}

/// A tap on one of the things that are lit, or on the one that was named.
public sealed class ClickTargetCondition : HappeningCondition
{
    private SceneObject[] _targets = [];
    private InputHandler? _input;

    public override void Setup(TutorialStageContext context)
    {
        base.Setup(context);
        _input = GameLoop.Current.Scenes.First<InputHandler>();
        // CanBeTapped reads _input, so that is set first. A resolver replaces the lit things
        // altogether: if it gives null, the list is empty and the wait ends as cancelled.
        _targets = context.Stage.Completion.ClickTargetResolver is not { } resolve ? [.. context.HighlightTargets.Where(CanBeTapped)]
            : resolve() is { } target && CanBeTapped(target) ? [target]
            : [];
        if (_targets.Length == 0)
            Log.Warning("[TutorialSystem] ClickTargetCondition: No click targets available");

        foreach (var button in _targets)
            button.Get<Button>()?.Tapped += Happen;

        _input?.OnAnyObjectClicked += OnObjectClicked;
    }

    /// A thing may also leave while it waits for the tap.
    public override async Task WaitForCompletion(CancellationToken token)
    {
        // HasHappened is looked at again afterwards: a tap that makes its target vanish still
        // counts as done, not as cancelled.
        await Wait.Until(() => HasHappened || !_targets.Any(CanBeTapped), token);
        if (!HasHappened)
            throw new OperationCanceledException("There is nothing left to tap.");
    }

    public override void Cleanup()
    {
        foreach (var target in _targets)
            target.Get<Button>()?.Tapped -= Happen;

        _input?.OnAnyObjectClicked -= OnObjectClicked;
    }

    /// <summary>
    /// With a button, Interactable alone decides; without one, the tap has to come through the
    /// input handler, which must exist, and the target needs a collider.
    /// </summary>
    private bool CanBeTapped(SceneObject target) =>
        target is { Exists: true, ActiveInScene: true }
        && (target.Get<Button>()?.Interactable ?? _input is { Exists: true } && target.InChildren<Collider>() != null);

    private void OnObjectClicked(SceneObject tapped)
    {
        // Targets with a button are left out, because their Tapped already calls Happen.
        if (_targets.Any(target => target.Get<Button>() == null && InputHandler.BelongTogether(tapped, target)))
            Happen();
    }
}

public sealed class EngineEventCondition(AnySignal signal) : HappeningCondition
{
    private IDisposable? _listening;

    public override void Setup(TutorialStageContext context)
    {
        base.Setup(context);
        _listening = signal.Listen(Happen);
    }

    public override void Cleanup() => _listening?.Dispose();
}

/// Looks now and then whether something has come true.
public sealed class CustomCondition(Func<bool> condition, int pollIntervalMs) : ITutorialCompletionCondition
{
    public void Setup(TutorialStageContext context)
    {
    }

    public async Task WaitForCompletion(CancellationToken token)
    {
        // Asked before the first pause, so a condition that already holds ends the wait at once.
        // The 1000f matters: 100 / 1000 in whole numbers would be 0 seconds.
        while (!condition())
            await Wait.Seconds(pollIntervalMs / 1000f, token);
    }

    public void Cleanup()
    {
    }
}

/// Some other part of the game says when.
public sealed class MethodCallCondition : HappeningCondition
{
    private TutorialStageContext? _context;

    public override void Setup(TutorialStageContext context)
    {
        base.Setup(context);
        _context = context;
        // Assigned, not added: there is one listener at a time, and Cleanup can simply set null.
        context.OnExternalComplete = Happen;
    }

    public override void Cleanup() => _context?.OnExternalComplete = null;
}

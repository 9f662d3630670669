using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// Plays the stages of a tour: lights the things, says its sentence, waits for the player, and clears everything away.
public sealed class TutorialStageRunner(TutorialCanvasView canvas)
{
    private const float OverlayFadeIn = 0.3f;
    private const float OverlayFadeOut = 0.15f;
    private const int ConditionPollMs = 100;

    /// The longest that a thing may go on moving before it is pointed at all the same.
    private const float MostSecondsToSettle = 1.5f;

    /// At the turning point of a swing, things stand still for a moment too.
    private const int StillFrames = 6;

    private readonly TutorialHighlightController _highlight = new(canvas);
    private readonly TutorialUIController _ui = new(canvas);
    private readonly Tutorial3DHighlightController? _boardHighlight = HighlightService.Current is { } service ? new(service) : null;
    private readonly TutorialStageContext _context = new();
    private ITutorialCompletionCondition? _condition;
    private bool _isRunning;

    public async Task RunStageAsync(TutorialStage stage, CancellationToken token)
    {
        if (_isRunning)
        {
            Log.Warning("[TutorialSystem] Stage already running");
            return;
        }

        _isRunning = true;
        _context.Stage = stage;
        Log.Info($"[TutorialSystem] Running stage: {stage.StageId}");
        try
        {
            var condition = MakeCondition(stage.Completion);
            bool needsBlocker = stage.BlockInputOutsideHighlight || condition is ClickAnywhereCondition;
            if (needsBlocker)
            {
                _ui.SetBlockerClickCallback(_context.TriggerBlockerClicked);
                _ui.ShowBlocker();
            }

            await Pause(stage.EntryDelay, token);
            await Present(stage, condition, needsBlocker, token);
            InputHandler.IsBlocked = false;
            await AwaitPlayer(stage.Completion.TimeoutSeconds, token);
            InputHandler.IsBlocked = true;
            EndCondition();
            _ui.HideTapToContinue();
            _ui.HidePointer();
            await Pause(stage.ExitDelay, token);
            await ClearAway(wasTapped: condition is ClickTargetCondition, token);
            Log.Info($"[TutorialSystem] Stage completed: {stage.StageId}");
        }
        finally
        {
            InputHandler.ClearAllowedObjects();
            _isRunning = false;
        }
    }

    /// For stages that wait for a word from the rest of the game.
    public void CompleteCurrentStage() => _context.OnExternalComplete?.Invoke();

    /// However the tour ended.
    public void Cleanup()
    {
        EndCondition();
        _highlight.ClearAllHighlights();
        _boardHighlight?.ClearHighlights();
        _isRunning = false;
    }

    private static Task Pause(float seconds, CancellationToken token) => seconds > 0 ? Wait.Seconds(seconds, token) : Task.CompletedTask;

    private async Task Present(TutorialStage stage, ITutorialCompletionCondition condition, bool needsBlocker, CancellationToken token)
    {
        var targets = await ResolveTargets(stage.Highlight, token);
        _context.HighlightTargets = targets;
        stage.OnStageEnter?.Invoke();
        await SettleDown(targets, token);

        bool isOnBoard = stage.Highlight.Method == HighlightMethod.Highlight3D;
        if (isOnBoard && needsBlocker && condition is ClickTargetCondition)
            InputHandler.SetAllowedObjects(targets);

        // What is lit can be tapped: a quick tap counts, and needs no more words.
        _condition = condition;
        if (condition is ClickTargetCondition click)
        {
            click.Happened += _highlight.OnTapped;
            click.Setup(_context);
        }

        await Light(stage.Highlight, targets, token);
        if (condition is ClickTargetCondition { HasHappened: true })
            return;

        // On the board, arrow and hand mean everything that is lit, unless one thing must be tapped; in the interface one element.
        var shown = isOnBoard ? targets : [.. targets.Where(static target => target.Get<UiElement>() != null)];
        IReadOnlyList<SceneObject> Meant(int index) => isOnBoard ? shown : [.. shown.Skip(index).Take(1)];
        _ui.ShowArrow(stage.Arrow, Meant(stage.Arrow.TargetIndex));
        _ui.ShowPointer(stage.Pointer, isOnBoard && condition is ClickTargetCondition ? [.. targets.Skip(stage.Completion.ClickTargetIndex).Take(1)] : Meant(stage.Pointer.TargetIndex));
        await _ui.ShowTextBox(stage.TextBox, shown, _boardHighlight?.Lit ?? [], token);
        if (stage.Completion is { Type: CompletionType.ClickAnywhere, ShowTapToContinue: true })
            _ui.ShowTapToContinue();

        if (condition is not ClickTargetCondition)
            condition.Setup(_context);

        stage.OnStageStart?.Invoke();
    }

    private async Task Light(HighlightConfig config, IReadOnlyList<SceneObject> targets, CancellationToken token)
    {
        if (targets.Count == 0)
        {
            await _highlight.HideOverlay(0, token);
            return;
        }

        if (config.Method != HighlightMethod.Highlight3D)
        {
            // Lifted first, it stays bright while the others darken.
            foreach (var target in targets.Where(static target => target.Exists))
                _highlight.HighlightElement(target, config.Method, config.PreserveInteractivity);

            await _highlight.ShowOverlay(config.OverlayAlpha, OverlayFadeIn, token);
            return;
        }

        if (_boardHighlight == null)
        {
            Log.Warning("[TutorialSystem] 3D highlight requested but no 3D controller available");
            return;
        }

        await _highlight.HideOverlay(0, token);
        _boardHighlight.HighlightObjects(targets, config.HighlightIntensity);

        // Buttons around the board darken with it, unless they are meant.
        foreach (var button in targets.Where(static target => target.Get<UiElement>() != null))
            _highlight.HighlightElement(button, HighlightMethod.MoveToCanvas, config.PreserveInteractivity);
    }

    /// Some stages are over after a while, whatever the player does.
    private async Task AwaitPlayer(float timeout, CancellationToken token)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(token);
        var condition = _condition!.WaitForCompletion(end.Token);
        var first = timeout > 0 ? await Task.WhenAny(condition, Wait.Seconds(timeout, end.Token)) : condition;
        await first;
        end.Cancel();
    }

    /// The blocker goes last: nobody slips away between two stages, to where the next one finds nothing to point at.
    private async Task ClearAway(bool wasTapped, CancellationToken token)
    {
        InputHandler.ClearAllowedObjects();
        _ui.HideArrow();

        // The page that a tapped button opens covers the button, too.
        if (wasTapped)
            _highlight.ClearAllHighlights();

        // Together, so that such a page opens in the light.
        var words = _ui.HideTextBox(token);
        await _highlight.HideOverlay(OverlayFadeOut, token);
        _highlight.ClearAllHighlights();
        _boardHighlight?.ClearHighlights();
        await words;
        _ui.HideBlocker();
    }

    private void EndCondition()
    {
        _condition?.Cleanup();
        _condition = null;
    }

    private static ITutorialCompletionCondition MakeCondition(CompletionConfig completion)
    {
        switch (completion)
        {
            case { Type: CompletionType.ClickTarget }:
                return new ClickTargetCondition();
            case { Type: CompletionType.MethodCall }:
                return new MethodCallCondition();
            case { Type: CompletionType.EngineEvent, EngineEvent: { } signal }:
                return new EngineEventCondition(signal);
            case { Type: CompletionType.CustomCondition, CustomCondition: { } condition }:
                return new CustomCondition(condition, ConditionPollMs);
            case { Type: CompletionType.EngineEvent }:
                Log.Warning("[TutorialSystem] EngineEvent completion type requires an event");
                break;
            case { Type: CompletionType.CustomCondition }:
                Log.Warning("[TutorialSystem] CustomCondition completion type requires a condition");
                break;
        }

        return new ClickAnywhereCondition();
    }

    private static async Task<IReadOnlyList<SceneObject>> ResolveTargets(HighlightConfig config, CancellationToken token)
    {
        if (!config.Enabled || config.TargetResolvers.Count == 0)
            return [];

        if (!config.WaitForTarget)
            return Resolve(config.TargetResolvers);

        int timeout = (int)(config.WaitTimeout * 1000);
        for (int elapsed = 0; elapsed < timeout; elapsed += config.WaitPollIntervalMs)
        {
            if (Resolve(config.TargetResolvers) is { Count: > 0 } found)
            {
                Log.Info($"[TutorialSystem] Targets resolved after {elapsed}ms");
                return found;
            }

            await Wait.Seconds(config.WaitPollIntervalMs / 1000f, token);
        }

        Log.Warning($"[TutorialSystem] Target wait timeout ({config.WaitTimeout}s) reached, proceeding without targets");
        return [];
    }

    private static IReadOnlyList<SceneObject> Resolve(IEnumerable<Func<SceneObject?>> resolvers)
    {
        var found = new List<SceneObject>();
        foreach (var resolver in resolvers)
        {
            try
            {
                if (resolver() is { Exists: true } target && !found.Contains(target))
                    found.Add(target);
            }
            catch (Exception e)
            {
                Log.Error($"[TutorialSystem] Target resolver threw exception: {e.Message}");
            }
        }

        return found;
    }

    /// Cameras draw back and buttons hop in when a screen opens: nothing is pointed at before it has arrived.
    private static async Task SettleDown(IReadOnlyList<SceneObject> targets, CancellationToken token)
    {
        if (targets.Count == 0)
            return;

        Rect last = default;
        int stillFrames = 0;
        await Wait.Until(() =>
        {
            var before = last;
            last = ScreenPlace.Of(targets);
            bool isStill = (last.Corner - before.Corner).Length() + (last.Size - before.Size).Length() < 0.5f;
            stillFrames = isStill ? stillFrames + 1 : 0;
            return stillFrames >= StillFrames;
        }, MostSecondsToSettle, token);
    }
}

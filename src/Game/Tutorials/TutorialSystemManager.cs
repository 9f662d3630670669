/*
 * Runs guided tours, at most one at a time, and remembers which ones were seen to their end. A
 * request by id or definition goes through RunTutorialAsync, which cancels the tour that is
 * running and chains the new one behind it through _lastRun. Run then sets up the shared state,
 * blocks the input, shows a canvas and lets RunStages pass the stages one after another to a
 * TutorialStageRunner. However a tour ends, its finally block takes everything down again before
 * the next one starts.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tutorials;

/// Takes new players by the hand: one tour at a time, each until it has been seen to its end once.
public sealed class TutorialSystemManager : IManager
{
    private readonly Dictionary<string, TutorialDefinition> _registered = [];
    private TutorialCanvasView? _givenCanvas;
    /// <summary>
    /// Null outside a tour, which makes CompleteCurrentStage do nothing then.
    /// </summary>
    private TutorialStageRunner? _runner;
    /// <summary>
    /// Not null exactly while a tour is under way. A tour that still waits for an earlier one
    /// doesn't count as running yet.
    /// </summary>
    private CancellationTokenSource? _running;
    private Task _lastRun = Task.CompletedTask;

    public event Action<string>? OnTutorialStarted;

    /// With the stage's number, from 0.
    public event Action<string, int>? OnStageStarted;

    public event Action<string, int>? OnStageCompleted;

    /// <summary>
    /// Raised once the tour is remembered but before it is taken down, so listeners still find
    /// IsRunningTutorial true and the input blocked.
    /// </summary>
    public event Action<string>? OnTutorialCompleted;

    public event Action<string>? OnTutorialCancelled;

    public bool IsReady { get; private set; }

    public bool IsRunningTutorial => _running != null;

    public string? CurrentTutorialId { get; private set; }

    /// Tours since the game's start, whether or not they were seen to their end.
    public int TourCount { get; private set; }

    /// The one that runs, or the last that did.
    public string? LastTutorialId { get; private set; }

    public void Initialize(GameInstaller installer, Action onReady)
    {
        // Set before the callback, so that whoever is called back already finds the manager ready.
        IsReady = true;
        Log.Info("[TutorialSystem] Initialized");
        onReady();
    }

    public void RegisterTutorial(TutorialDefinition? definition)
    {
        if (definition == null)
        {
            Log.Error("[TutorialSystem] Cannot register null tutorial definition");
        }
        else if (string.IsNullOrEmpty(definition.TutorialId))
        {
            Log.Error("[TutorialSystem] Tutorial must have an ID");
        }
        else
        {
            // A second definition with the same id replaces the first. A tour already under way
            // keeps the definition it started with.
            _registered[definition.TutorialId] = definition;
            Log.Info($"[TutorialSystem] Registered tutorial: {definition.TutorialId}");
        }
    }

    public void UnregisterTutorial(string tutorialId)
    {
        if (_registered.Remove(tutorialId))
            Log.Info($"[TutorialSystem] Unregistered tutorial: {tutorialId}");
    }

    public bool IsTutorialRegistered(string tutorialId) => _registered.ContainsKey(tutorialId);

    public bool IsTutorialCompleted(string tutorialId) => SeenTutorials.Contains(tutorialId);

    public void ResetTutorialCompletion(string tutorialId)
    {
        SeenTutorials.Set(tutorialId, false);
        Log.Info($"[TutorialSystem] Reset tutorial completion: {tutorialId}");
    }

    public Task RunTutorialAsync(string tutorialId, CancellationToken token = default)
    {
        if (_registered.TryGetValue(tutorialId, out var definition))
            return RunTutorialAsync(definition, token);

        Log.Error($"[TutorialSystem] Tutorial '{tutorialId}' not registered");
        return Task.CompletedTask;
    }

    /// Comes back when the tour is over, whether it was seen to its end, left or failed.
    public Task RunTutorialAsync(TutorialDefinition? definition, CancellationToken token = default)
    {
        if (definition == null)
        {
            Log.Error("[TutorialSystem] Cannot run null tutorial definition");
            return Task.CompletedTask;
        }

        // Checked before anything is cancelled: asking for a tour that was already seen leaves the
        // running one alone.
        if (IsTutorialCompleted(definition.TutorialId))
        {
            Log.Info($"[TutorialSystem] Tutorial '{definition.TutorialId}' already completed, skipping");
            return Task.CompletedTask;
        }

        if (IsRunningTutorial)
        {
            Log.Warning($"[TutorialSystem] Tutorial already running ({CurrentTutorialId}), cancelling it first");
            CancelCurrentTutorial();
        }

        // The old _lastRun is read before the new task replaces it, so each tour waits for the one
        // requested before it. If that one is already over, Run goes on at once and
        // OnTutorialStarted is raised before this call returns.
        return _lastRun = Run(definition, after: _lastRun, token);
    }

    public void CancelCurrentTutorial()
    {
        if (_running is not { IsCancellationRequested: false } running)
            return;

        // Logged before the cancelling, which may let the tour end at once and clear
        // CurrentTutorialId.
        Log.Info($"[TutorialSystem] Cancelling tutorial: {CurrentTutorialId}");
        running.Cancel();
    }

    /// Ends a stage that waits for this call.
    public void CompleteCurrentStage() => _runner?.CompleteCurrentStage();

    /// Tours are shown on this canvas instead of one of their own.
    public void SetCanvasView(TutorialCanvasView? view) => _givenCanvas = view;

    public TutorialCanvasView? GetCanvasView() => _givenCanvas;

    public void Cleanup()
    {
        // Only asks the tour to stop and doesn't wait for it. Emptying the registry can't disturb
        // it, since it holds its own definition.
        CancelCurrentTutorial();
        _registered.Clear();
    }

    /// The earlier tour takes its own things down first.
    private async Task Run(TutorialDefinition definition, Task after, CancellationToken token)
    {
        await after;
        string id = definition.TutorialId;
        // Linked, so that both the caller's token and CancelCurrentTutorial can end the tour.
        using var running = _running = CancellationTokenSource.CreateLinkedTokenSource(token);
        CurrentTutorialId = LastTutorialId = id;
        TourCount++;
        var canvas = _givenCanvas ?? new TutorialCanvasView(definition.Order);
        try
        {
            OnTutorialStarted?.Invoke(id);
            Log.Info($"[TutorialSystem] Starting tutorial: {id}");
            InputHandler.IsBlocked = true;
            canvas.Enter();
            canvas.Show();
            _runner = new TutorialStageRunner(canvas);
            await RunStages(definition, _runner, running.Token);

            // Reached only when all stages have ended normally. A cancelled tour is not remembered
            // and can be run again.
            SeenTutorials.Remember(id);
            Log.Info($"[TutorialSystem] Marked tutorial as completed: {id}");
            OnTutorialCompleted?.Invoke(id);
            Log.Info($"[TutorialSystem] Tutorial completed: {id}");
        }
        catch (OperationCanceledException)
        {
            OnTutorialCancelled?.Invoke(id);
            Log.Info($"[TutorialSystem] Tutorial cancelled: {id}");
        }
        catch (Exception e)
        {
            // The exception stops here, so whoever awaits the tour sees it end normally, and a
            // tour queued behind it can still start.
            Log.Error(e, "[TutorialSystem] Tutorial error");
        }
        finally
        {
            InputHandler.IsBlocked = false;
            _runner?.Cleanup();
            _runner = null;
            // Leave destroys the canvas, so one that is still the given canvas is only hidden and
            // can serve the next tour.
            canvas.Hide();
            if (canvas != _givenCanvas)
                canvas.Leave();

            // Cleared before the source is disposed at the end of the method, so
            // CancelCurrentTutorial never meets a disposed one.
            _running = null;
            CurrentTutorialId = null;
        }
    }

    /// Listeners may add stages on the way.
    private async Task RunStages(TutorialDefinition definition, TutorialStageRunner runner, CancellationToken token)
    {
        // The count is read anew on each round, so added stages are reached too. With three stages
        // i runs from 0 to 2, and the log shows 0/2 to 2/2.
        for (int i = 0; i < definition.Stages.Count; i++)
        {
            var stage = definition.Stages[i];
            OnStageStarted?.Invoke(definition.TutorialId, i);
            Log.Info($"[TutorialSystem] Stage {i}/{definition.Stages.Count - 1}: {stage.StageId}");
            await runner.RunStageAsync(stage, token);
            OnStageCompleted?.Invoke(definition.TutorialId, i);
        }
    }
}

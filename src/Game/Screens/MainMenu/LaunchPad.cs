using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Events;

namespace Scurry.Game.Screens;

/// What has piled up for the player is shown when the menu opens, one thing after the other. It ends when the player
/// leaves the page, and nothing opens over a level.
internal static class LaunchPad
{
    /// The player sees the menu before anything lies on it.
    private const float OpeningSeconds = 0.6f;
    private const float Breath = 0.1f;
    private const float LongAbsence = 7;

    /// A tour that was left lets the others go first.
    private const int VisitsWithoutLeftTour = 4;

    private static readonly PerGame<bool> _hasToldOfUpdate = new(static () => false);
    private static readonly PerGame<bool> _hasShownWelcomeBack = new(static () => false);
    private static readonly PerGame<bool> _hasVisited = new(static () => false);
    private static readonly PerGame<bool> _hasShownCompensation = new(static () => false);
    private static readonly PerGame<bool> _hasCheckedReturningPlayer = new(static () => false);
    private static readonly PerGame<bool> _isShopTourDue = new(static () => false);
    private static readonly PerGame<int> _toursBefore = new(static () => 0);
    private static readonly PerGame<int> _visits = new(static () => 0);

    /// Tours that were left before their end, and on which visit.
    private static readonly PerGame<Dictionary<string, int>> _leftTours = new(static () => []);
    private static readonly PerGame<Task> _run = new(static () => Task.CompletedTask);

    /// There is still something to be shown.
    public static bool IsRunning => !_run.Value.IsCompleted;

    /// A live event is about to show something that the player must not miss.
    public static bool HoldsPlayer => IsRunning && LiveEvents.All.Any(static live => live.HoldsPlayer);

    /// The menu's page stays as well while a tour that begins on it is still to come.
    public static bool HoldsPage => HoldsPlayer || IsRunning && _isShopTourDue.Value;

    /// Nothing lies over the menu, and the player stays.
    public static bool IsQuiet => ServiceLocator.UIManager is var screens
        && !screens.IsBusy(BaseUITypes.Popup)
        && !screens.IsBusy(BaseUITypes.Overlay, besides: UITypes.MainMenuOverlay)
        && !screens.IsBusy(BaseUITypes.Blocker)
        && !TVAdvertisementManager.Instance.IsShowingAdvert
        && MenuManager.instance is not { IsGameLoadingProcessStarted: true };

    /// Two tours on one visit are too much: the next one waits until the player comes back.
    public static bool AllowsTour(string tutorialId) => ServiceLocator.TutorialSystemManager is { IsRunningTutorial: false } tutorials
        && tutorials.TourCount == _toursBefore.Value
        && !(_leftTours.Value.TryGetValue(tutorialId, out int left) && _visits.Value - left < VisitsWithoutLeftTour)
        && !tutorials.IsTutorialCompleted(tutorialId);

    public static void Begin(CancellationToken visit)
    {
        var tutorials = ServiceLocator.TutorialSystemManager;
        if (tutorials.TourCount > _toursBefore.Value && !tutorials.IsTutorialCompleted(tutorials.LastTutorialId!))
            _leftTours.Value[tutorials.LastTutorialId!] = _visits.Value;

        _visits.Value++;
        _toursBefore.Value = tutorials.TourCount;
        _run.Value = Run(visit);
        _run.Value.Forget();
    }

    private static async Task Run(CancellationToken visit)
    {
        _isShopTourDue.Value = IsShopTourDue();
        await Wait.Seconds(OpeningSeconds, visit);
        await Wait.Until(static () => !TVAdvertisementManager.Instance.IsShowingAdvert, visit);
        await TellOfUpdate(visit);
        AskForReview();
        NoteVisit();
        WelcomeBack();
        await Quiet(visit);
        await GiveCompensation(visit);
        await InTurn(LiveEvents.All, live => live.Announce(visit), visit);
        await OfferNoAds(visit);
        await ExplainWebShop(visit);
        await InTurn(LiveEvents.All.Where(static live => live.CollectsAlone), live => live.CollectProgress(visit), visit);
        await Task.WhenAll(LiveEvents.All.Where(static live => !live.CollectsAlone).Select(live => Ask(live, live => live.CollectProgress(visit))));

        // While progress was flying, the player may have opened a page.
        await Quiet(visit);
        await InTurn(LiveEvents.All.Reverse(), live => live.Celebrate(visit), visit);
    }

    /// Each has the player's whole attention. Those with nothing to show take no time.
    private static async Task InTurn(IEnumerable<ILiveEvent> events, Func<ILiveEvent, Task> what, CancellationToken visit)
    {
        foreach (var live in events)
        {
            visit.ThrowIfCancellationRequested();
            var asked = Ask(live, what);
            if (asked.IsCompleted && IsQuiet)
                continue;

            await asked;
            await Quiet(visit);
        }
    }

    /// A fault of one event doesn't keep the others back.
    private static async Task Ask(ILiveEvent live, Func<ILiveEvent, Task> what)
    {
        try
        {
            await what(live);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Error(e, $"[LaunchPad] {live.GetType().Name}");
        }
    }

    /// Once in each run of the game.
    private static async Task TellOfUpdate(CancellationToken visit)
    {
        if (_hasToldOfUpdate.Value || !UpdateSoftPopup.ShouldShow())
            return;

        _hasToldOfUpdate.Value = true;
        ServiceLocator.UIManager.Show(UITypes.UpdateSoftPopup);
        await Wait.Until(static () => !ServiceLocator.UIManager.IsActive(UITypes.UpdateSoftPopup), visit);
    }

    /// The store decides whether the player really sees something.
    private static void AskForReview()
    {
        if (ServiceLocator.DataManager.level == ServiceLocator.DataManager.JsonController.rateUsLevel)
            Platform.Current.AskForReview?.Invoke();
    }

    /// Once in each run of the game.
    private static void NoteVisit()
    {
        if (_hasCheckedReturningPlayer.Value)
            return;

        _hasCheckedReturningPlayer.Value = true;
        if (ServiceLocator.DataManager.IsReturningPlayer(LongAbsence))
            Log.Info("[ReturningPlayer] Player returned after 7+ days of absence!");

        ServiceLocator.DataManager.UpdateLastLoginTime();
    }

    /// Until there has been a gift in this run of the game.
    private static void WelcomeBack()
    {
        if (_hasShownWelcomeBack.Value || WelcomeBackService.CheckEligibility() is not (true, var segment))
            return;

        _hasShownWelcomeBack.Value = true;
        WelcomeBackService.MarkPendingClaim(segment);
        ServiceLocator.UIManager.Show(UITypes.WelcomeBackPopup, new WelcomeBackPopupData(segment));
        WelcomeBackTavrinEvents.WelcomeBackShowed(WelcomeBackService.GetRewardPeriod(segment), WelcomeBackService.GetInactiveTimeDays());
    }

    private static async Task OfferNoAds(CancellationToken visit)
    {
        var data = ServiceLocator.DataManager;
        if (data.GetNoAdsBuy || !data.IsNoAdsOfferPending() || !ServiceLocator.UIManager.IsRegistered(UITypes.NoAdsPopup))
            return;

        data.NoAdsOfferShow();
        ServiceLocator.UIManager.Show(UITypes.NoAdsPopup);
        await Quiet(visit);
    }

    /// Gifts that wait to be taken by hand. Once in each run of the game.
    private static async Task GiveCompensation(CancellationToken visit)
    {
        if (_hasShownCompensation.Value || !Rarodo.HasPendingCollectibles())
            return;

        _hasShownCompensation.Value = true;
        ServiceLocator.UIManager.Show(UITypes.CompensationPopup);
        await Quiet(visit);
    }

    /// Not to those who are still on their first levels, nor before the player has come back from one.
    private static bool IsShopTourDue()
    {
        bool isFirstVisit = !_hasVisited.Value;
        _hasVisited.Value = true;
        var player = ServiceLocator.DataManager;
        return !isFirstVisit && player.level >= player.JsonController.mainMenuActiveLevel && DirectStoreTutorialDefinition.IsPending;
    }

    private static async Task ExplainWebShop(CancellationToken visit)
    {
        if (!_isShopTourDue.Value)
            return;

        await Quiet(visit);
        _isShopTourDue.Value = false;
        if (!AllowsTour(DirectStoreTutorialDefinition.Id))
            return;

        await DirectStoreTutorialDefinition.Run();
        visit.ThrowIfCancellationRequested();
    }

    /// Until the player has closed everything. Who is on the way into a level is left alone.
    private static async Task Quiet(CancellationToken visit)
    {
        await Wait.Seconds(Breath, visit);
        await Wait.Until(static () => IsQuiet, visit);
    }
}

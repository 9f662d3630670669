using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// The quest whose prizes are shown.
public sealed record DQRewardFullscreenData(string SourceEventId) : IBaseUIData
{
    private readonly TaskCompletionSource _closed = new();

    /// The player has seen them, and what could be given has been.
    public Task Closed => _closed.Task;

    internal void Close() => _closed.TrySetResult();
}

/// Prizes of reached steps, each kind once. With a tap they fly to their places in the menu, and are the player's when
/// they have arrived; until then they wait.
public sealed class DQRewardFullscreen() : OverlayBase<DQRewardFullscreenData>(new(""))
{
    private const float VignetteFadeDuration = 0.2f;

    private readonly PrizeShow _prizes = new();
    private readonly Shade _vignette = new(1);
    private Button _tap = null!;
    private IReadOnlyList<RewardData>[] _waiting = [];
    private bool _isFlying;

    private static DynamicQuestSystem Quests => ServiceLocator.DynamicQuestSystem;

    protected override UiElement Build() => new UiElement
    {
        _prizes,
        _vignette,
        (_tap = new TapAnywhere(() => Claim().Forget()) { Name = "Claim" }),
    };

    protected override void OnShown()
    {
        foreach (string page in (string[])[UITypes.DQEventOverlay, UITypes.DQEventStartPopup])
        {
            if (ServiceLocator.UIManager.IsActive(page))
                ServiceLocator.UIManager.Hide(page);
        }

        _isFlying = _tap.Interactable = _prizes.Active = false;
        var night = Quests.ResolveThemeFor(Data.SourceEventId).Night;
        _vignette.Colour = night.Far;
        new Sequence(_vignette)
            .Wait(VignetteFadeDuration)
            .Call(() => Reveal(night))
            .Append(Tween.Colour(_vignette, night.Far.WithAlpha(0), VignetteFadeDuration))
            .WhileActive();
        base.OnShown();
    }

    /// Hidden by others, nothing has been given.
    protected override void OnHidden()
    {
        base.OnHidden();
        if (!_isFlying)
            Data.Close();
    }

    /// The menu has gone dark.
    private void Reveal((Colour Far, Colour Near) night)
    {
        var stage = new Stage(pixelsPerUnit: 190, night.Far, night.Near);
        stage.PutGlow(540, 860, new Colour(1, 0.85f, 0.6f, 0.34f));
        new PageWorld(this, stage).Open();
        _prizes.Active = true;
        ShowPrizes();
    }

    private void ShowPrizes()
    {
        _waiting = [.. Quests.PeekPendingByEvent(Data.SourceEventId).GroupBy(static reward => RewardFactory.CreateReward(reward)!.ItemType).Select(static kind => kind.ToArray())];
        ItemData[] prizes = [.. _waiting.Select(static kind => new ItemData { ItemType = RewardFactory.CreateReward(kind[0])!.ItemType, Quantity = kind.Sum(static reward => reward.amount) })];
        string name = Quests.FindDefById(Data.SourceEventId)?.DisplayName ?? Data.SourceEventId;
        Tween.Delay(_prizes.Show(name, prizes), () => _tap.Interactable = true, _tap);
        Feedback.Moment("reward-open");
    }

    /// The menu is there at once, and what flies arrives in it.
    private async Task Claim()
    {
        Feedback.Light();
        var (data, waiting, prizes) = (Data, _waiting, _prizes.Prizes);
        _isFlying = true;
        Close();
        try
        {
            if (GameLoop.Current.Scenes.First<MainMenuPanel>()?.Object.InChildren<CurrencyView>() is { } counter)
                await Task.WhenAll(prizes.Select((prize, i) => Pay(prize, waiting[i], counter)));
        }
        finally
        {
            data.Close();
        }
    }

    private static async Task Pay((ItemData Prize, Vector2 From) prize, IReadOnlyList<RewardData> waiting, CurrencyView counter)
    {
        await RewardFlights.Play([prize], counter);
        Quests.GrantAndDequeueRewards(waiting);
    }
}

/*
 * Warns a player who is about to leave shut chests behind when the week is over. OnShown puts the
 * first chest's picture and the number of chests on the card; Open leads to that chest, while
 * Leave reports the refusal and lets QuestMediator claim the rewards and go on.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Events.WeeklyQuest;

/// The week is over, and the player is about to leave chests that could be opened.
public sealed class AreYouSurePanel : OverlayBase
{
    private readonly LastChanceCard _card;

    public AreYouSurePanel() => _card = new LastChanceCard("", "Your prizes are still inside.\nTake them before you go!", "Open", Open, Leave);

    private static QuestMediator Quests => ServiceLocator.QuestMediator;

    protected override UiElement Build() => new() { new Shade(), _card };

    protected override void OnShown()
    {
        if (Quests.CurrentEvent?.FindShutChests() is { Count: > 0 } shut)
            (_card.Picture, _card.Count) = (ToyChest.PictureOf(shut[0]), shut.Count);

        base.OnShown();
    }

    /// Its quests may have to be claimed first.
    private void Open()
    {
        Close();
        // Asks for the chests anew. Without an event, a shut chest or a ready first one, the panel
        // just closes.
        if (Quests.CurrentEvent?.FindShutChests() is [var first, ..] && Quests.CurrentEvent!.StageProgressList[first].IsChestReady())
            ServiceLocator.UIManager.Show(UITypes.WeeklyChest, new WeeklyChestData(first));
    }

    private void Leave()
    {
        Close();
        if (Quests.CurrentEvent is { } weekly)
            WeeklyEventTavrinEvents.WeeklyQuestLastChanceRejected(weekly);

        Quests.ClaimRewardsAndContinue();
    }
}

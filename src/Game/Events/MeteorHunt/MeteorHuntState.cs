using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// What the saved hunt says about itself.
public static class MeteorHuntState
{
    extension(MeteorHuntSaveData hunt)
    {
        public MeteorHuntEventData? CurrentEvent => string.IsNullOrEmpty(hunt.EventID) ? null : hunt.CurrentEventData;

        /// Its time is over, but the player may still use up the tokens.
        public bool IsExpired => hunt.CurrentEvent != null && !hunt.IsEventActive && !hunt.IsCompleted;

        public string TimeLeft => hunt.IsCompleted ? "Completed" : hunt.IsExpired ? "Finished" : TimePill.Format(hunt.EventEndTime - ServerTimev2.NowUtc);

        public int UnlockedRewardCount => hunt.CurrentEvent?.RewardList?.Count(reward => reward.TargetGems <= hunt.CurrentGemCount) ?? 0;

        public bool IsBonusStage => hunt.CurrentStageSnapshot is { IsBonusStage: true };

        public int GemMultiplier => TokenCalculator.GetGemMultiplier(hunt.CurrentGemMultiplierIndex, hunt.CurrentEvent?.GemMultipliers);

        public int RevealCost => hunt.IsBonusStage ? 1 : hunt.GemMultiplier;

        public bool CanAffordToPlay => hunt.CurrentTokenCount >= hunt.RevealCost;

        /// It is paid when the player has seen it, after a restart too.
        public MatchResult? PendingMatch => hunt.IsStageShuffled ? MeteorMatchEngine.CheckForMatch(hunt.CurrentStageSnapshot, hunt.RevealedItemIndices) : null;
    }

    extension(MeteorHuntStageSnapshot stage)
    {
        /// Everything lies in its place, now and after the shuffle.
        public bool IsWhole => stage.GridWidth > 0 && stage.GridHeight > 0 && (stage.IsBonusStage
            ? stage.StageItems?.Length == stage.Cells && stage.ConfigStageItems?.Length == stage.Cells && !stage.StageItems.Concat(stage.ConfigStageItems).Contains(null)
            : stage.GemValues?.Length == stage.Cells && stage.ConfigGemValues?.Length == stage.Cells);

        public int Cells => stage.GridWidth * stage.GridHeight;

        public bool Has(int cell) => cell >= 0 && cell < stage.Cells;

        /// Cells with the same one match.
        public (int Type, int Amount) KindAt(int cell) => stage.IsBonusStage ? (stage.StageItems![cell].ItemType, stage.StageItems[cell].Quantity) : (0, stage.GemValues![cell]);
    }
}

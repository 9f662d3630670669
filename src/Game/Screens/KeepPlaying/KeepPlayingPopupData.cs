using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Why the level was lost, and how often by now.
public sealed record KeepPlayingPopupData(AdjudicationResult Reason, int FailCount) : IBaseUIData;

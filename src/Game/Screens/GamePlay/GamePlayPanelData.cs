using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// What is special about the level that begins.
public sealed record GamePlayPanelData(
    bool PlaySplash = false,
    bool IsTimer = false,
    float TimeInSeconds = 0,
    bool IsHardLevel = false,
    bool IsVeryHardLevel = false,
    bool CheckFeatureUnlock = false) : IBaseUIData;

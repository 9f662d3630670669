using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

public sealed record GamePlayPanelData(
    bool PlaySplash = false,
    bool IsTimer = false,
    float TimeInSeconds = 0,
    bool IsHardLevel = false,
    bool IsVeryHardLevel = false,
    bool CheckFeatureUnlock = false) : IBaseUIData;

/// What surrounds the board while a level is played.
public sealed class GamePlayPanel : PanelBase
{
    protected override UiElement Build() => new UiElement
    {
        new BoosterBar { Anchor = Anchor.Bottom, Offset = new(0, -40) },
    };
}

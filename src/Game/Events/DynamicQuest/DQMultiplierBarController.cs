using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Events.DynamicQuest;

/// Opens for a moment when a win has raised what the next one brings.
public sealed class DQMultiplierBarController : UiElement
{
    private const float OpenSeconds = 0.25f;
    private const float CloseSeconds = 0.2f;
    private const float HoldSeconds = 1.5f;

    private static readonly Vector3 _hidden = new(0, 1, 1);

    /// Once more from the start, should it still be open.
    public void PopUp(int streakBefore, int streak)
    {
        Clear();
        var panel = new DynamicQuestMultiplierPanelController(streakBefore) { LocalScale = _hidden };
        Add(panel);
        new Sequence(panel)
            .Append(Tween.Scale(panel, 1, OpenSeconds, Ease.OutCubic))
            .Call(() => panel.Slide(streak))
            .Wait(HoldSeconds)
            .Append(Tween.Scale(panel, _hidden, CloseSeconds, Ease.InCubic))
            .Call(panel.Object.Destroy);
    }
}

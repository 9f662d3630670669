using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// Opens for a moment when a win has raised what the next one brings.
public sealed class DQMultiplierBarController : UiElement
{
    private const float OpenSeconds = 0.25f;
    private const float CloseSeconds = 0.2f;
    private const float HoldSeconds = 1.5f;

    private static readonly Vector3 _hidden = new(0, 1, 1);

    /// Away from the quest's own bar it shows what is multiplied.
    public string Token { private get; set; } = "";

    /// Once more from the start, should it still be open.
    public void PopUp(int streakBefore, int streak, float after = 0)
    {
        Clear();
        var panel = new DynamicQuestMultiplierPanelController(streakBefore) { LocalScale = _hidden };
        panel.Add(new Toy(Token, 130) { Anchor = Anchor.Left, Offset = new(-112, -4) });
        Add(panel);
        new Sequence(panel)
            .Wait(after)
            .Append(Tween.Scale(panel, 1, OpenSeconds, Ease.OutCubic))
            .Call(() => panel.Slide(streak))
            .Wait(HoldSeconds)
            .Append(Tween.Scale(panel, _hidden, CloseSeconds, Ease.InCubic))
            .Call(panel.Object.Destroy);
    }
}

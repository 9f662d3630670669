/*
 * Celebrates the purchase of the gold pass with a card, a jingle and confetti from both lower
 * corners. The emitters are added once in OnCreated and fired in OnShown, so each showing gets its
 * own burst.
 */
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// The gold pass is bought.
public sealed class CongratsPanel() : PassScene("Gold Pass!")
{
    private readonly Emitter _left = new(ParticleStyle.HighConfetti) { Anchor = Anchor.BottomLeft };
    private readonly Emitter _right = new(ParticleStyle.HighConfetti) { Anchor = Anchor.BottomRight };

    protected override Panel BuildCard() => Card(
        480,
        new Label("It is yours!") { Style = TextStyle.Prize with { Size = 92 }, Anchor = Anchor.Top, Offset = new(0, 48) },
        new Label("Every step brings a golden prize now.") { Anchor = Anchor.Top, Offset = new(0, 166) },
        new Button("Great!", Close) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -40), Key = "Escape" });

    protected override void OnCreated()
    {
        // Has to happen before OnShown, which fires emitters that are already part of the scene.
        Add(_left);
        Add(_right);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Feedback.Moment("big-win-jingle");
        _left.Burst(50);
        _right.Burst(50);
    }
}

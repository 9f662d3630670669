/*
 * Announces a new season and starts it when the player taps the button, which also answers to the
 * Escape key. OnContinue starts the season, closes the popup and then opens the pass page.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// A season begins.
public sealed class BattlePassStarterPopup() : PassScene("New Season!")
{
    protected override Panel BuildCard() => Card(
        620,
        new Label("Win levels, collect crowns\nand open a prize on every step.") { Style = TextStyle.Title with { Size = 52 }, Anchor = Anchor.Top, Offset = new(0, 64) },
        new Row { Gap = 40, Anchor = Anchor.Top, Offset = new(0, 216), Children = { new Toy("coin", 130), new Toy("heart-red", 130), new Toy("ufo", 130), new Toy("rainbow", 130) } },
        new Button("Let's go!", OnContinue) { Size = new(560, 160), Anchor = Anchor.Bottom, Offset = new(0, -44), Key = "Escape" });

    private void OnContinue()
    {
        Feedback.Light();
        ServiceLocator.BattlePassManager.StartSeason();
        Close();
        // Asked only after StartSeason, as there may be no current season by then; the popup then
        // just closes.
        if (ServiceLocator.BattlePassManager.GetCurrentBattlePass() != null)
            ServiceLocator.UIManager.Show(UITypes.BattlePassOverlay);
    }
}

using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// What is left of a season comes out of the dark, and flies to the player.
public abstract class SeasonEndScreen : OverlayBase
{
    protected CurrencyView Counter { get; } = new();

    protected static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    protected virtual void Furnish(Stage stage)
    {
    }

    protected override void OnShown()
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0x3b1663, near: 0x6a2c9c);
        stage.PutGlow(540, 760, Colour.White.WithAlpha(0.22f));
        Furnish(stage);
        new PageWorld(this, stage).Open();
        base.OnShown();
    }

    /// It is the player's already: whatever becomes of the flight, the next screen follows.
    protected async Task Leave(Task flight)
    {
        try
        {
            await flight;
        }
        finally
        {
            if (IsRunning)
            {
                Close();
                BattlePassDeactivatedPopup.GoOn();
            }
        }
    }
}

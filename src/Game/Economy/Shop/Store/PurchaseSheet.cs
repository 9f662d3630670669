/*
 * Asks the player to confirm a pretend purchase. Ask puts up a canvas, waits until a button has
 * set the answer, then destroys the canvas and returns the choice, which LocalStore.Buy turns into
 * a payment or "UserCancelled". Meanwhile LoadingIAP reads IsOpen to keep its own card hidden.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// What a store shows before the player pays. It lies over the whole game, as it is none of its screens.
internal static class PurchaseSheet
{
    private const int AboveTheGame = 2000;

    private static readonly PerGame<Canvas?> _shown = new(static () => null);

    /// <summary>
    /// The field keeps its canvas after the sheet has closed, so Exists is what tells an open sheet
    /// from a past one.
    /// </summary>
    public static bool IsOpen => _shown.Value is { Exists: true };

    /// True when the player buys.
    public static async Task<bool> Ask(string product, string price)
    {
        // Null means no answer yet. The buttons only set this variable, and the wait below watches
        // it.
        bool? answer = null;
        var canvas = new Canvas(AboveTheGame)
        {
            new Shade(0.5f),
            new Panel(PanelStyle.Card with { Radius = 70 })
            {
                Anchor = Anchor.Bottom,
                Offset = new(0, -60),
                Size = new(960, 720),
                Children =
                {
                    new Label("Practice store") { Style = TextStyle.Dark with { Size = 40, Colour = 0x8d83bd }, Anchor = Anchor.Top, Offset = new(0, 50) },
                    new Label(product) { Style = TextStyle.Dark with { Size = 66, Weight = TextWeight.Bold }, Anchor = Anchor.Top, Offset = new(0, 130) },
                    new Label(price) { Style = TextStyle.Dark with { Size = 84, Weight = TextWeight.Bold, Colour = 0x1f9d2c }, Anchor = Anchor.Top, Offset = new(0, 220) },
                    new Label("No money moves: this store only pretends.") { Style = TextStyle.Dark with { Size = 38 }, Anchor = Anchor.Top, Offset = new(0, 350) },
                    new Button("Buy", () => answer = true) { Size = new(820, 140), Anchor = Anchor.Bottom, Offset = new(0, -170) },
                    new Button("Cancel", () => answer = false) { Size = new(820, 100), Style = ButtonStyle.Grey, Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -44) },
                },
            },
        };
        canvas.Name = "Practice Store";
        canvas.Object.Parent = GameLoop.Current.Scenes.Kept;
        // Set before the wait, so that IsOpen is true for as long as the player is being asked.
        _shown.Value = canvas;
        await Wait.Until(() => answer != null, canvas.Lifetime);
        canvas.Object.Destroy();
        // Only a press on Buy counts as yes.
        return answer == true;
    }
}

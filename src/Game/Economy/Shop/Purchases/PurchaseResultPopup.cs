/*
 * Tells the player how a purchase ended, on a card laid over the page it was bought on. Build sets
 * up the card, and OnShown then replaces its title, text and picture according to Data, so one
 * layout serves all outcomes. The frame and the OK button both leave through Dismiss.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

public enum PurchaseResultState
{
    Completed,
    Failed,
    Canceled,
}

/// A message takes the place of the usual words.
public sealed record PurchaseResultPopupData(PurchaseResultState State, string Message = "") : IBaseUIData;

/// How a purchase ended.
public sealed class PurchaseResultPopup() : PopupBase<PurchaseResultPopupData>(new(PurchaseResultState.Completed))
{
    private readonly Picture _picture = new() { Size = new(260), Anchor = Anchor.Top, Offset = new(0, 130) };
    private readonly Label _message = new() { Width = 640, Offset = new(0, 90) };
    private PopupFrame _card = null!;

    /// Over the page it was bought on, which stays.
    public override BaseUITypes BaseUIType => BaseUITypes.Overlay;

    protected override UiElement Build() => _card = new PopupFrame("Completed!", Dismiss)
    {
        Size = new(820, 760),
        Children = { _picture, _message, new Button("OK", Dismiss) { Size = new(420, 150), Anchor = Anchor.Bottom, Offset = new(0, -60) } },
    };

    protected override void OnShown()
    {
        // Canceled has no arm of its own and takes the last one, as would a state added later. A
        // message in Data replaces only the sentence: Failed with "Card expired" still gets the
        // title "Failed!" and the sad face.
        var (title, message, picture) = Data.State switch
        {
            PurchaseResultState.Completed => ("Completed!", "Purchase successfully completed!", "party-popper"),
            PurchaseResultState.Failed => ("Failed!", "Purchase has been failed!", "face-sad"),
            _ => ("Cancelled!", "Purchase has been cancelled!", "raised-hand"),
        };
        (_card.Title, _message.Text, _picture.Sprite) = (title, Data.Message == "" ? message : Data.Message, picture);
        base.OnShown();
        if (Data.State == PurchaseResultState.Completed)
            Feedback.Moment("cash-register");
    }

    private void Dismiss()
    {
        ServiceLocator.HapticManager.PlayLight();
        Close();
    }
}

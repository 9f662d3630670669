namespace Scurry.Engine;

/// A layer of the interface, as large as the picture. Higher orders are drawn above and get taps first.
///
/// Added to another element, with Override on, it lifts that element with all that stands on it to its order:
///   card.Object.Add(new Canvas { Override = true, Order = 1001 })
/// and destroying it puts the element back.
public sealed class Canvas : UiElement
{
    public Canvas()
    {
    }

    public Canvas(int order) => Order = order;

    public int Order { get; set; }

    /// A canvas on another canvas is part of it unless it overrides the order.
    public bool Override { get; set; }

    /// It is shown only while this camera is on. None is the screen itself.
    public Component? Camera { get; set; }

    protected override Anchor DefaultAnchor => Anchor.Stretch;

    internal bool IsLayer => IsRunning && (Override || Object.Parent?.InParents<Canvas>() == null);

    internal bool IsShown => Camera is null or { IsRunning: true };

    private protected override void OnEntering()
    {
        base.OnEntering();
        Interface.Current.Add(this);
    }

    private protected override void OnLeaving() => Interface.Current.Remove(this);
}

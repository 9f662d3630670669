using Scurry.Engine;

namespace Scurry.Game.App;

/// Beside a canvas: raises it above other screens for a while.
public sealed class CanvasSortingSetter : Component
{
    private int _overrideSortingOrder;

    public Canvas Canvas => field ??= Get<Canvas>() ?? throw new InvalidOperationException($"{Name} has no canvas to sort.");

    public void SetSortingOrder(int order)
    {
        _overrideSortingOrder = Canvas.Order;
        Canvas.Order = order;
    }

    /// As it was before the last change.
    public void ResetSortingOrder() => Canvas.Order = _overrideSortingOrder;
}

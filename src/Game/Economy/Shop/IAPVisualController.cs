using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Everything on a page that looks different in the store and in the web shop, the store's look first:
///   new IAPVisualController().Sprite(badge, "coin", "gem").Text(title, "Shop", "Web shop").Shown(bonus, false, true)
/// Parts that a page doesn't have may be null.
public sealed class IAPVisualController
{
    private readonly List<Action<bool>> _changes = [];

    public IAPVisualController Sprite(Picture? target, string store, string rarodo) => Add(target, (image, isStore) => image.Sprite = isStore ? store : rarodo);

    public IAPVisualController Preset(Label? target, TextStyle store, TextStyle rarodo) => Add(target, (text, isStore) => text.Style = isStore ? store : rarodo);

    public IAPVisualController Shown(UiElement? target, bool store, bool rarodo) => Add(target, (element, isStore) => element.Active = isStore ? store : rarodo);

    public IAPVisualController Text(Label? target, string store, string rarodo) => Add(target, (text, isStore) => text.Text = isStore ? store : rarodo);

    public void SetVisual(PaymentBackendType backendType)
    {
        foreach (var change in _changes)
            change(backendType == PaymentBackendType.StoreIAP);
    }

    private IAPVisualController Add<T>(T? target, Action<T, bool> change) where T : UiElement
    {
        if (target != null)
            _changes.Add(isStore => change(target, isStore));

        return this;
    }
}

using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Switches the whole shop between the prices of the store and those of the web shop. Only there for who can use both.
public sealed class BackendToggle : Panel
{
    private static readonly TextStyle _lit = TextStyle.Row with { Size = 46 };
    private static readonly TextStyle _dim = _lit with { Colour = 0xa792f2 };

    private readonly Label _store = new("Store") { Anchor = Anchor.Left, Offset = new(110, -2) };
    private readonly Label _web = new("Web shop") { Anchor = Anchor.Left, Offset = new(470, -2) };
    private readonly IAPVisualController _names;
    private readonly DsBadgeController _toggleBadge = new() { Anchor = Anchor.Right, Offset = new(-20, -2) };

    public BackendToggle()
    {
        Height = 120;
        _names = new IAPVisualController().Preset(_store, _lit, _dim).Preset(_web, _dim, _lit);
        Add(_store);
        Add(Switch = new Toggle(changed: OnSwitchChanged) { Anchor = Anchor.Left, Offset = new(262, 0) });
        Add(_web);
        Add(_toggleBadge);
        _store.Tapped += () => Choose(web: false);
        _web.Tapped += () => Choose(web: true);
    }

    /// The player wants to see the other prices, or the shop opens with them.
    public event Action<PaymentBackendType, bool>? Changed;

    public Toggle Switch { get; }

    private static DirectStoreService Rules => ServiceLocator.IAPManager.DirectStore;

    /// For each opening of the shop.
    public void Initialize()
    {
        Active = ServiceLocator.IAPManager.AvailableBackends.Count > 1 && Rules.IsDirectStoreAvailable();
        _toggleBadge.Show(Rules.GetToggleBadge());
        Switch.Interactable = true;
        Switch.SetWithoutNotify(Active && Rules.IsTogglePersistenceActive() && Rules.LoadToggleState());
        Show(animate: false);
    }

    private PaymentBackendType ShownBackend => Switch.IsOn || !ServiceLocator.IAPManager.AvailableBackends.Contains(PaymentBackendType.StoreIAP)
        ? PaymentBackendType.RarodoPayments
        : PaymentBackendType.StoreIAP;

    /// The names can be tapped too.
    private void Choose(bool web)
    {
        if (Switch.IsOn != web)
            Switch.Press();
    }

    private void Show(bool animate)
    {
        _names.SetVisual(ShownBackend);
        Changed?.Invoke(ShownBackend, animate);
    }

    private void OnSwitchChanged(bool isOn)
    {
        Show(animate: true);
        Rules.PersistToggleState(isOn);
        PurchaseTavrinEvents.DirectStoreToggled(isOn);
    }
}

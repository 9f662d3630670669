using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Economy;

/// Switches the whole shop between the prices of the store and those of the web shop. Only there for who can use both.
public sealed class BackendToggle : Panel
{
    private readonly DsBadgeController _toggleBadge = new() { Anchor = Anchor.Right, Offset = new(-20, -2) };

    public BackendToggle()
    {
        Height = 120;
        Add(new Label("Store") { Style = TextStyle.Row with { Size = 46 }, Anchor = Anchor.Left, Offset = new(110, -2) });
        Add(Switch = new Toggle(changed: OnSwitchChanged) { Anchor = Anchor.Left, Offset = new(262, 0) });
        Add(new Label("Web shop") { Style = TextStyle.Row with { Size = 46 }, Anchor = Anchor.Left, Offset = new(470, -2) });
        Add(_toggleBadge);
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
        Switch.SetWithoutNotify(Active && Rules.IsTogglePersistenceActive() && Rules.LoadToggleState());
        Changed?.Invoke(ShownBackend, false);
    }

    private PaymentBackendType ShownBackend => Switch.IsOn || !ServiceLocator.IAPManager.AvailableBackends.Contains(PaymentBackendType.StoreIAP)
        ? PaymentBackendType.RarodoPayments
        : PaymentBackendType.StoreIAP;

    private void OnSwitchChanged(bool isOn)
    {
        Changed?.Invoke(ShownBackend, true);
        Rules.PersistToggleState(isOn);
        PurchaseTavrinEvents.DirectStoreToggled(isOn);
    }
}

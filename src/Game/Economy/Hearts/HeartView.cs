using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// The player's hearts, and how long the next one takes. Without any, a plus leads to more.
public sealed class HeartView : Counter
{
    private readonly PlusButton _more = new(static () => ServiceLocator.UIManager.Switch(UITypes.MenuRefillHeartPopup)) { Anchor = Anchor.Right, Offset = new(8, -1) };

    public HeartView()
        : base("heart-red")
    {
        TakesTaps = false;
        Add(_more);
    }

    private static HealthSystem Hearts => ServiceLocator.HealthSystem;

    protected override void OnCreated()
    {
        Listen(Hearts.OnHealthChanged, Write);
        Listen(Hearts.OnCooldownUpdated, Write);
        Listen(Hearts.OnInfiniteHealthChanged, Write);
    }

    protected override void OnEnabled() => Write();

    private void Write()
    {
        Sign = Hearts.GetFormattedHeartCount();
        Text = Hearts.GetFormattedCooldownTime() is "MAX" ? "Full" : Hearts.GetFormattedCooldownTime();
        _more.Active = !Hearts.CanPlayLevel();
    }
}

/*
 * Shows the heart count, the wait and the plus, reading them anew from HealthSystem in Write
 * whenever one of three signals is raised or the view is enabled.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Economy;

/// The player's hearts, and how long the next one takes. Without any, a plus leads to more.
public sealed class HeartView : Counter
{
    public HeartView()
        : base("heart-red")
    {
        TakesTaps = false;
        More = static () => ServiceLocator.UIManager.Switch(UITypes.MenuRefillHeartPopup);
        Icon.Object.Add(new FloatingTarget(ItemSpriteType.Heart));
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
        // MAX is what HealthSystem returns for full hearts. Infinite hearts are tested before
        // that, so they show their time left even when the count is full.
        Text = Hearts.GetFormattedCooldownTime() is "MAX" ? "Full" : Hearts.GetFormattedCooldownTime();
        OffersMore = !Hearts.CanPlayLevel();
    }
}

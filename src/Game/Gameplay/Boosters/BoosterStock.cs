using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// Where each booster is counted, and from which level on it can be used.
internal sealed record BoosterStock(
    string AnalyticsKey, Func<DataManager, int> GetCount, Action<DataManager> TakeOneFrom, Func<BoosterJsonData, BoosterData?> GetSettings)
{
    private static readonly Dictionary<BoosterType, BoosterStock> _all = new()
    {
        [BoosterType.ExtraSlot] = new(
            "extra_slot_booster",
            static data => data.GetExtraSlotBoosterCount,
            static data => data.AddExtraSlotBooster(-1, "used"),
            static settings => settings.extraSlot),
        [BoosterType.Ufo] = new(
            "ufo_booster",
            static data => data.GetUfoBoosterCount,
            static data => data.AddUfoBooster(-1, "used"),
            static settings => settings.ufo),
        [BoosterType.Rainbow] = new(
            "rainbow_hole",
            static data => data.GetRainbowBoosterCount,
            static data => data.AddRainbowHoleBooster(-1, "used"),
            static settings => settings.rainbowHole),
    };

    public int UnlockLevel =>
        ServiceLocator.DataManager.JsonController.BoosterJsonData is { } settings && GetSettings(settings) is { } own ? own.activeLevel : int.MaxValue;

    public int Count => GetCount(ServiceLocator.DataManager);

    public static BoosterStock Of(BoosterType type) => _all[type];

    public void TakeOne() => TakeOneFrom(ServiceLocator.DataManager);
}

/*
 * Ties each booster type to its item, its analytics names and the delegates that read and change
 * its count in the DataManager, so that callers handle all boosters through the same members. An
 * entry holds no amounts itself: count, price and unlock level are read anew from the DataManager
 * at each access. A new booster type needs an entry in the table before either lookup can find it.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;

namespace Scurry.Game.Gameplay;

/// Where each booster is counted, and from which level on it can be used.
internal sealed record BoosterStock(
    ItemType Item,
    string AnalyticsKey,
    string SoldAs,
    string PurchaseSource,
    Func<DataManager, int> GetCount,
    Action<DataManager, int, string> AddTo,
    Func<BoosterJsonData, BoosterData?> GetSettings)
{
    private static readonly Dictionary<BoosterType, BoosterStock> _all = new()
    {
        [BoosterType.ExtraSlot] = new(
            ItemType.ExtraSlot,
            "extra_slot_booster",
            "extra_slot_booster",
            "extra_slot_booster_buy",
            static data => data.GetExtraSlotBoosterCount,
            static (data, count, source) => data.AddExtraSlotBooster(count, source),
            static settings => settings.extraSlot),
        [BoosterType.Ufo] = new(
            ItemType.UfoBooster,
            "ufo_booster",
            "ufo_booster",
            "ufo_booster_buy",
            static data => data.GetUfoBoosterCount,
            static (data, count, source) => data.AddUfoBooster(count, source),
            static settings => settings.ufo),
        [BoosterType.Rainbow] = new(
            ItemType.RainbowBooster,
            "rainbow_hole",
            "rainbow_hole_booster",
            "rainbow_booster_buy",
            static data => data.GetRainbowBoosterCount,
            static (data, count, source) => data.AddRainbowHoleBooster(count, source),
            static settings => settings.rainbowHole),
    };

    /// <summary>
    /// Without settings no player level reaches int.MaxValue, so BoosterManager answers
    /// NotUnlocked.
    /// </summary>
    public int UnlockLevel => Settings?.activeLevel ?? int.MaxValue;

    /// In coins, for as many as are sold together.
    public int Price => Settings?.currency ?? 0;

    public int Count => GetCount(ServiceLocator.DataManager);

    public static BoosterStock Of(BoosterType type) => _all[type];

    /// <summary>
    /// Searches the entries one by one, and throws when the item is no booster.
    /// </summary>
    public static BoosterStock Of(ItemType item) => _all.Values.First(stock => stock.Item == item);

    /// <summary>
    /// Null when the settings are absent as a whole or lack this booster; the properties above then
    /// fall back.
    /// </summary>
    private BoosterData? Settings =>
        ServiceLocator.DataManager.JsonController.BoosterJsonData is { } settings ? GetSettings(settings) : null;

    /// <summary>
    /// Does not look at the count, so the caller has to know that one is left.
    /// </summary>
    public void TakeOne() => Add(-1, "used");

    public void Add(int count, string source) => AddTo(ServiceLocator.DataManager, count, source);
}

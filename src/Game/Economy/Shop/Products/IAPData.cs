/*
 * Describes the contents of each store product as remote values with built-in defaults.
 * `GetProductInfo` picks the section for a product through `Read` and turns it into an
 * `IAPProductInfo`; if that holds no goods, it reads the same product from a fresh `IAPData`. The
 * field initialisers are thus both the starting values and the fallback.
 */
namespace Scurry.Game.Economy;

#pragma warning disable IDE1006 // The names are the keys in the remote values.

/// What the store's products contain. What the remote value leaves out is as here.
public sealed class IAPData
{
    /// <summary>
    /// The fallback replaces a product only as a whole. With 0 coins but 5 of each booster this
    /// bundle still has goods, so it stays without coins.
    /// </summary>
    public NoAdsBundle noAdsBundle = new();
    /// <summary>
    /// A remote 0 doesn't sell an empty pack: no goods are found, and the 1000 from here are used.
    /// </summary>
    public CurrencyIAPData coin1 = new() { currency = 1000 };
    public CurrencyIAPData coin2 = new() { currency = 5000 };
    public CurrencyIAPData coin3 = new() { currency = 10000 };
    public CurrencyIAPData coin4 = new() { currency = 25000 };
    public CurrencyIAPData coin5 = new() { currency = 50000 };
    public CurrencyIAPData coin6 = new() { currency = 100000 };
    /// <summary>
    /// Gives 6000 coins and 60 heart minutes. With 0 boosters, `Info` passes on null instead of a
    /// booster set.
    /// </summary>
    public InfLifeBundle infLifeBundle1 = InfLifeBundle.Of(6000, hours: 1, boosters: 0);
    public InfLifeBundle infLifeBundle2 = InfLifeBundle.Of(10000, hours: 3, boosters: 5);
    public InfLifeBundle infLifeBundle3 = InfLifeBundle.Of(16000, hours: 6, boosters: 10);
    public FailIAPData FailIAPData1 = new();

    /// Nobody pays for nothing: a product that the remote value leaves empty is as here, too.
    public IAPProductInfo GetProductInfo(PurchaseTypeIAP type) => Read(type) is { Goods.Count: > 0 } info ? info : new IAPData().Read(type);

    /// <summary>
    /// `noAds` and `battlePass` have no section and end in the last case. They come back empty even
    /// after the fallback, so callers have to accept a product without goods.
    /// </summary>
    private IAPProductInfo Read(PurchaseTypeIAP type) => type switch
    {
        PurchaseTypeIAP.noAdsBundle => new(noAdsBundle.currencyIAPData.currency, noAdsBundle.IAPBooster),
        PurchaseTypeIAP.coin1 => new(coin1.currency),
        PurchaseTypeIAP.coin2 => new(coin2.currency),
        PurchaseTypeIAP.coin3 => new(coin3.currency),
        PurchaseTypeIAP.coin4 => new(coin4.currency),
        PurchaseTypeIAP.coin5 => new(coin5.currency),
        PurchaseTypeIAP.coin6 => new(coin6.currency),
        PurchaseTypeIAP.infLife1 => infLifeBundle1.Info,
        PurchaseTypeIAP.infLife2 => infLifeBundle2.Info,
        PurchaseTypeIAP.infLife3 => infLifeBundle3.Info,
        PurchaseTypeIAP.failBundle1 => new(FailIAPData1.currencyData.currency, FailIAPData1.IAPBooster),
        _ => new(),
    };
}

public sealed class CurrencyIAPData
{
    public int currency;
}

/// <summary>
/// Counts for each kind of booster. `IAPProductInfo` turns them into items, `rainbowHole` becoming
/// `RainbowBooster`, and leaves out counts of zero or less.
/// </summary>
public sealed class IAPBooster
{
    public int extraSlot;
    public int rainbowHole;
    public int ufo;

    public static IAPBooster Each(int count) => new() { extraSlot = count, rainbowHole = count, ufo = count };
}

public sealed class NoAdsBundle
{
    public IAPBooster IAPBooster = IAPBooster.Each(5);
    public CurrencyIAPData currencyIAPData = new() { currency = 2000 };
}

public sealed class InfLifeBundle
{
    public CurrencyIAPData currencyData = new();
    /// <summary>
    /// Counted in hours here and in whole minutes once handed over: 1.5 becomes 90.
    /// </summary>
    public Hearth hearth = new();
    public IAPBooster IAPBooster = new();

    /// Without an extra slot there are no boosters at all in it.
    internal IAPProductInfo Info => new(currencyData.currency, IAPBooster.extraSlot > 0 ? IAPBooster : null, hearth.duration);

    /// <summary>
    /// Makes a new object on each call, so no two bundles share coins, hearts or boosters.
    /// </summary>
    internal static InfLifeBundle Of(int coins, float hours, int boosters) => new()
    {
        currencyData = new() { currency = coins },
        hearth = new() { duration = hours },
        IAPBooster = IAPBooster.Each(boosters),
    };
}

public sealed class Hearth
{
    /// Hours without losing a heart.
    public float duration;
}

/// <summary>
/// Unless the remote value says otherwise, it holds 2400 coins and one of each booster.
/// </summary>
public sealed class FailIAPData
{
    public CurrencyIAPData currencyData = new() { currency = 2400 };
    public IAPBooster IAPBooster = IAPBooster.Each(1);
}

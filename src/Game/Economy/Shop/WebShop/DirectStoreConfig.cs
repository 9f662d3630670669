using Scurry.Engine;

namespace Scurry.Game.Economy;

#pragma warning disable IDE1006 // The names are the keys in the remote values.

/// What the web shop sells, and to whom it shows itself.
public sealed class DirectStoreConfig
{
    /// So many days after the first start. 0: at once.
    public int installDate = 30;

    /// Until the first purchase there, the bonus list counts.
    public bool isFirstTimePurchaseBonusActive;

    /// The shop opens with the prices that the player saw last.
    public bool isTogglePrefSaveActive;

    /// Who has bought there once may see no store offers any more.
    public bool dsNonBuyerEgoDsOffer;
    public List<DirectStoreProduct> products = [];
    public List<DirectStoreProduct> firstTimeBonusProducts = [];
    public string? toggleBadge;

    public void Validate()
    {
        if (installDate < 0)
            Complain($"'installDate' is negative ({installDate})");

        Validate(products, nameof(products));
        Validate(firstTimeBonusProducts, nameof(firstTimeBonusProducts));
        if (products is not { Count: > 0 })
            Complain("'products' list is null or empty");

        if (isFirstTimePurchaseBonusActive && firstTimeBonusProducts is not { Count: > 0 })
            Complain("'isFirstTimePurchaseBonusActive' is true but 'firstTimeBonusProducts' is null or empty");
    }

    private static void Validate(List<DirectStoreProduct>? list, string name)
    {
        var known = new HashSet<string>();
        foreach (var (index, product) in (list ?? []).Index())
        {
            if (string.IsNullOrEmpty(product?.productId))
            {
                Complain($"product at index {index} has null or empty 'productId' in '{name}'");
                continue;
            }

            if (!known.Add(product.productId))
                Complain($"duplicate productId '{product.productId}' in {name} list");

            if (!product.noAds && product.Info.Goods.Count == 0)
                Complain($"product '{product.productId}' has no rewards configured");
        }
    }

    private static void Complain(string what) => Log.Error($"[DirectStore] Config validation: {what}");
}

public sealed class DirectStoreProduct
{
    public string? productId;
    public bool noAds;
    public int coins;

    /// Minutes without losing a heart.
    public int unlimitedLives;
    public int ufo;
    public int rainbow;
    public int extraSlot;
    public string? badge;

    internal IAPProductInfo Info => new(coins, new IAPBooster { extraSlot = extraSlot, rainbowHole = rainbow, ufo = ufo }, unlimitedLives / 60f);
}

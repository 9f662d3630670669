using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// The payments that a stand-in has taken, in a file of its own: like a real one, it still knows them when the game has died.
internal sealed class Till(string file)
{
    private readonly List<Receipt> _receipts = Read(file);

    public IEnumerable<Receipt> Unfinished => _receipts.Where(static receipt => !receipt.IsFinished);

    public bool Has(string productId) => _receipts.Exists(receipt => receipt.ProductId == productId);

    /// Null when it can't be written down; then nothing has been paid.
    public Receipt? Take(string productId)
    {
        var receipt = new Receipt { TransactionId = Guid.NewGuid().ToString("N"), ProductId = productId };
        _receipts.Add(receipt);
        if (Write())
            return receipt;

        _receipts.Remove(receipt);
        return null;
    }

    public void Finish(string transactionId)
    {
        _receipts.Find(receipt => receipt.TransactionId == transactionId)?.IsFinished = true;
        Write();
    }

    private bool Write() => Platform.Current.Data.WriteText(file, JsonConvert.SerializeObject(_receipts, Formatting.Indented));

    private static List<Receipt> Read(string file)
    {
        try
        {
            return [.. (JsonConvert.DeserializeObject<List<Receipt?>>(Platform.Current.Data.ReadText(file) ?? "") ?? []).OfType<Receipt>()];
        }
        catch (JsonException)
        {
            Log.Warning($"{file} is damaged and was left out.");
            return [];
        }
    }

    internal sealed class Receipt
    {
        public string TransactionId = "";
        public string ProductId = "";
        public bool IsFinished;
    }
}

namespace Scurry.Desktop.Board;

/// The sprites of one sort that lie on the sheet, until it needs their place for others.
internal sealed class SpriteStore<TKey> where TKey : notnull
{
    private readonly Dictionary<TKey, Sprite> _sprites = [];

    public SpriteStore(SpriteSheet sheet) => sheet.Reused += Forget;

    /// Better than nothing when there is no room for the right one in this frame.
    public Sprite Any => _sprites.Values.FirstOrDefault();

    public bool TryFind(TKey key, out Sprite sprite) => _sprites.TryGetValue(key, out sprite);

    public Sprite Keep(TKey key, Sprite sprite) => _sprites[key] = sprite;

    private void Forget(PixelBox place)
    {
        foreach (var (key, sprite) in _sprites)
        {
            if (sprite.Source.Meets(place))
                _sprites.Remove(key);
        }
    }
}

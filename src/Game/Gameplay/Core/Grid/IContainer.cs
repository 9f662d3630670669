namespace Scurry.Game.Gameplay;

/// A thing on the board that holds others inside.
public interface IContainer<T> where T : class
{
    IReadOnlyList<T> GetItems();

    bool HasAnyItem();

    int GetItemCount();

    void AddItem(T item);

    T? GetItemAt(int index)
    {
        var items = GetItems();
        return index >= 0 && index < items.Count ? items[index] : null;
    }
}

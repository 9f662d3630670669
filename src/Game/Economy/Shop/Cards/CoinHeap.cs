using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// The more coins are in a pack, the higher they lie.
internal sealed class CoinHeap : UiElement
{
    /// From the back to the front, for one to six.
    private static readonly Vector2[] _places = [new(0, 14), new(-40, 20), new(40, 20), new(-20, -18), new(24, -14), new(2, -46)];

    public CoinHeap(int coins)
    {
        Size = new Vector2(170, 140);
        foreach (var place in _places.Take(coins).OrderBy(static place => place.Y))
            Add(new Picture("coin") { Size = new(coins == 1 ? 104 : 84), Offset = coins == 1 ? default : place });
    }
}

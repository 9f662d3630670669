using System.Numerics;

namespace Scurry.Game.Gameplay;

/// Sends a group into a hole because another one, tied to it, has gone there.
public interface IGroupSelectionProvider
{
    /// Whoever finds no way of their own follows the nearest of the given paths.
    void RequestGroupSelection(StickmanGroup group, Portal portal, IReadOnlyList<IReadOnlyList<Vector3>> fallbackPaths);
}

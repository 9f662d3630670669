using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Finds out what on the board a tap is meant for.
public sealed class InputHandler : Component
{
    private const float ChestHeight = 0.5f;

    /// So far from somebody, in cells, a tap still means them: it covers the gaps of a crowd.
    private const float Reach = 0.4f;

    private static readonly PerGame<HashSet<SceneObject>> _allowedObjects = new(static () => []);

    private static readonly PerGame<bool> _isBlocked = new(static () => false);

    /// No tap reaches any board.
    public static bool IsBlocked
    {
        get => _isBlocked.Value;
        set => _isBlocked.Value = value;
    }

    public event Action<Portal>? OnHoleClicked;

    public event Action<Stickman>? OnStickmanClicked;

    /// The tap hit nothing that counts.
    public event Action? OnEmptyClicked;

    /// Raised before the others.
    public event Action<SceneObject>? OnAnyObjectClicked;

    /// Only these, and what belongs to them, can be tapped until the permission is cleared.
    public static void SetAllowedObjects(IEnumerable<SceneObject?> objects)
    {
        _allowedObjects.Value.Clear();
        _allowedObjects.Value.UnionWith(objects.OfType<SceneObject>());
    }

    public static void ClearAllowedObjects() => _allowedObjects.Value.Clear();

    public static bool IsAllowedObject(SceneObject tapped) =>
        _allowedObjects.Value.Any(allowed => BelongTogether(tapped, allowed));

    /// One is the other, or a part of it.
    public static bool BelongTogether(SceneObject one, SceneObject other) => IsSameOrBelow(one, other) || IsSameOrBelow(other, one);

    /// A tap in design pixels; over the interface it counts only while just some objects are allowed.
    public void Tap(Vector2 point, bool isOverInterface = false)
    {
        bool isRestricted = _allowedObjects.Value.Count > 0;
        if (IsBlocked || isOverInterface && !isRestricted || WorldCamera.Of(CameraRole.Board) is not { } camera)
            return;

        var ray = camera.RayThrough(point);
        if (Collider.Hit(ray)?.Object is { } tapped)
        {
            if (isRestricted && !IsAllowedObject(tapped))
                return;

            OnAnyObjectClicked?.Invoke(tapped);
            if (tapped.InParents<GridItem>() is (Portal or Stickman) and var hit)
            {
                Click(hit);
                return;
            }
        }

        if (!isRestricted)
            Click(FindSomebodyNear(ray));
    }

    /// A tap on a hole or on somebody, or on nothing that counts, wherever the pointer is: replays tap like this.
    public void Click(GridItem? hit)
    {
        switch (hit)
        {
            case Portal portal:
                OnHoleClicked?.Invoke(portal);
                break;
            case Stickman stickman:
                OnStickmanClicked?.Invoke(stickman);
                break;
            default:
                OnEmptyClicked?.Invoke();
                break;
        }
    }

    protected override void OnEnabled()
    {
        IsBlocked = false;
        Platform.Current.Input.Pointer += OnPointer;
    }

    protected override void OnDisabled() => Platform.Current.Input.Pointer -= OnPointer;

    private static Stickman? FindSomebodyNear(Ray ray)
    {
        var place = ray.Origin + ray.Direction * ((ChestHeight - ray.Origin.Y) / ray.Direction.Y);
        return Collider.Within(place, Reach)
            .Select(static collider => collider.Object.InParents<GridItem>())
            .OfType<Stickman>()
            .MinBy(stickman => Vector3.DistanceSquared(stickman.Position, place));
    }

    private static bool IsSameOrBelow(SceneObject? at, SceneObject above)
    {
        while (at != null && at != above)
            at = at.Parent;

        return at != null;
    }

    private void OnPointer(PointerEvent pointer)
    {
        if (pointer.Action == PointerAction.Down)
            Tap(pointer.Position);
    }
}

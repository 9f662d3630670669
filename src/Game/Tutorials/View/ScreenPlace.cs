using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// Where things lie on the screen, whether they belong to the interface or stand on the board.
internal static class ScreenPlace
{
    public static Rect Of(SceneObject target)
    {
        if (target.Get<UiElement>() is { } element)
            return element.ScreenRect;

        if (WorldCamera.Of(CameraRole.Board) is not { } camera)
            return default;

        return WorldBox.Around(target) is { } box ? camera.ToScreen(box) : new Rect(camera.ToScreen(target.Position), Vector2.Zero);
    }

    /// Around all of them.
    public static Rect Of(IReadOnlyList<SceneObject> targets) => targets.Select(Of).Aggregate(static (all, one) => all.With(one));

    /// Between their middles.
    public static Vector2 MiddleOf(IReadOnlyList<SceneObject> targets) => Mean(targets, static target => Of(target).Centre);

    /// Between the points they turn about.
    public static Vector2 PivotOf(IReadOnlyList<SceneObject> targets) => Mean(targets, static target =>
        target.Get<UiElement>() is { } element ? element.ToScreen(Vector2.Zero) : WorldCamera.Of(CameraRole.Board)?.ToScreen(target.Position) ?? default);

    private static Vector2 Mean(IReadOnlyList<SceneObject> targets, Func<SceneObject, Vector2> place) =>
        targets.Aggregate(Vector2.Zero, (sum, target) => sum + place(target)) / targets.Count;
}

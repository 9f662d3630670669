using System.Numerics;

namespace Scurry.Engine;

/// Takes an element onto another layer for a while, such as the one above the shade of a guided tour:
///   using var lift = new Lift(button, onto: layer);
/// On the screen it stays where it is, and its neighbours leave its place free. It returns there in the end, even if
/// that place has moved meanwhile.
public sealed class Lift : IDisposable
{
    private readonly UiElement _element;
    private readonly UiElement _gap;
    private readonly UiElement.Placing _placing;
    private readonly Vector3 _scale;
    private readonly Quaternion _rotation;

    public Lift(UiElement element, UiElement onto)
    {
        _element = element;
        _scale = element.LocalScale;
        _rotation = element.LocalRotation;
        int place = element.Object.SiblingIndex;
        var parent = element.Object.Parent;
        _gap = new UiElement { Name = $"Place of {element.Name}", Size = element.Size, IgnoresLayout = element.IgnoresLayout };
        _placing = element.HoldSize();
        element.MoveOnto(onto);
        _gap.Object.Parent = parent;
        _gap.Object.SiblingIndex = place;
    }

    public UiElement Element => _element;

    public void Dispose()
    {
        if (!_gap.Object.Exists)
            return;

        if (_element.Object.Exists)
        {
            _element.Object.Parent = _gap.Object.Parent;
            _element.Object.SiblingIndex = _gap.Object.SiblingIndex;
            _element.LocalScale = _scale;
            _element.LocalRotation = _rotation;
            _element.Resume(_placing);
        }

        _gap.Object.Destroy();
    }
}

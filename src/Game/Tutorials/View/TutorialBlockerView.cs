using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tutorials;

/// Keeps taps away from everything under the tour. Only what the board still allows gets them, and the way out stays
/// open: whatever Escape presses, such as the pause, is lifted above it.
public sealed class TutorialBlockerView : UiElement
{
    private readonly int _orderOfExits;
    private readonly List<Canvas> _exits = [];

    public TutorialBlockerView(int orderOfExits)
    {
        _orderOfExits = orderOfExits;
        Insets = TapAnywhere.WholeWindow;
        Tapped += () => OnClicked?.Invoke();
    }

    public override bool TakesTaps => true;

    public Action? OnClicked { get; set; }

    protected override void OnPressed(Vector2 point) =>
        GameLoop.Current.Scenes.First<InputHandler>()?.Tap(point, isOverInterface: true);

    protected override void OnEnabled()
    {
        // A popup that is open already lies above, and so does its cross.
        foreach (var button in GameLoop.Current.Scenes.All<Button>()
            .Where(button => button.Key == "Escape" && !(button.Object.InParents<Canvas>()?.Order > _orderOfExits)).ToArray())
            _exits.Add(button.Object.Add(new Canvas { Override = true, Order = _orderOfExits }));
    }

    protected override void OnDisabled()
    {
        _exits.ForEach(static exit => exit.Destroy());
        _exits.Clear();
    }
}

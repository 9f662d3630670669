/*
 * Opens its canvas on first use, hangs it under what the scenes keep, and empties it whenever the
 * scene changes. Users just add elements to Canvas.
 */
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Where effects fly above all screens. They end with the scene they belong to.
internal sealed class FloatingLayer(string name, int order)
{
    private readonly PerGame<Canvas?> _canvas = new(static () => null);

    public Canvas Canvas => _canvas.Value is { Exists: true } canvas ? canvas : _canvas.Value = Open();

    public void Clear()
    {
        if (_canvas.Value is not { Exists: true } canvas)
            return;

        // Copied first, as destroying a child may change the list that is being walked.
        foreach (var effect in canvas.Object.Children.ToArray())
            effect.Destroy();
    }

    private Canvas Open()
    {
        var scenes = GameLoop.Current.Scenes;
        var canvas = new Canvas(order) { Name = name, TakesTaps = false };
        canvas.Object.Parent = scenes.Kept;
        scenes.Changed += _ => Clear();
        return canvas;
    }
}

using Scurry.Engine;

namespace Scurry.Game.Economy;

/// Where effects fly above all screens. They end with the scene they belong to.
internal sealed class FloatingLayer(string name, int order)
{
    private Canvas? _canvas;

    public Canvas Canvas => _canvas is { Exists: true } ? _canvas : _canvas = Open();

    public void Clear()
    {
        if (_canvas is not { Exists: true })
            return;

        foreach (var effect in _canvas.Object.Children.ToArray())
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

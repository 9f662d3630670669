using Scurry.Engine;

namespace Scurry.Game.Gallery;

/// One page of the gallery. It is as large as the room below the title; Build fills it anew each time it is opened.
public abstract class GalleryPage : UiElement
{
    public abstract string Title { get; }

    /// Things of the 3D world stand here. It goes with the page.
    protected SceneObject World { get; private set; } = null!;

    protected abstract void Build();

    internal void Open(SceneObject scene)
    {
        World = new SceneObject($"World of {Title}", scene);
        Destroyed += World.Destroy;
        Build();
    }
}

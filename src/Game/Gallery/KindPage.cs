using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Shows one kind in all its states on a small board that can be played. It stands in the gallery as soon as its class exists.
public abstract class KindPage : GalleryPage
{
    protected abstract LevelConfig Level { get; }

    protected sealed override void Build()
    {
        var level = LevelGenerator.Build(Level, World);
        var camera = new WorldCamera { Size = level.Layout.CameraSize };
        World.Attach(camera, new Backdrop());
        camera.CentreOn(level.Layout.CameraCentre);
        Prepare(level);
    }

    /// Brings things into states that no level begins with.
    protected virtual void Prepare(LevelGenerator level)
    {
    }
}

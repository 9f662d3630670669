using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Round ground with a hole in its middle. People stand IslandShapes.Top times its scale above its place.
public sealed class Island : Component
{
    // The clouds around it stay white.
    private readonly Model _ground = new() { Shape = IslandShapes.Ground, CastsShadow = false };
    private readonly Model _lawn = new() { Shape = IslandShapes.Lawn, CastsShadow = false };
    private readonly Model _well = new() { Shape = IslandShapes.Well };

    public Model Rim { get; } = new() { Shape = IslandShapes.Rim };

    public Island(DifficultyLook look)
    {
        Attach(_ground, _lawn, _well, Rim);
        Paint(look);
    }

    public void Paint(DifficultyLook look)
    {
        _ground.Colour = look.Edge;
        _lawn.Colour = look.Lawn;
        _well.Colour = Colour.Lerp(look.Rim, Palette.Of(ColorType.HoleMask), 0.1f);
        Rim.Colour = look.Rim;
    }
}

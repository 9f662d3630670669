namespace Scurry.Engine;

/// The ground everything stands on, reaching beyond the board to the edges of the window.
public sealed class Backdrop : Visual
{
    private Colour _far = 0x6fd0ff;
    private Colour _near = 0xa08cff;
    private float _height = -0.75f;

    /// At the top of the screen.
    public Colour Far { get => _far; set => Set(ref _far, value); }

    /// At the bottom of the screen.
    public Colour Near { get => _near; set => Set(ref _near, value); }

    /// Of the ground, in the world.
    public float Height { get => _height; set => Set(ref _height, value); }

    protected override void OnEnabled() => Shown<Backdrop>.All.Add(this);

    protected override void OnDisabled() => Shown<Backdrop>.All.Remove(this);
}

/// Darkens the whole board except for what is on the Highlighted layer.
public sealed class Dimmer : Visual
{
    /// From 0 to 1.
    public float Strength { get; set; }

    public Colour Colour { get; set; } = 0x1a1038;

    protected override void OnEnabled() => Shown<Dimmer>.All.Add(this);

    protected override void OnDisabled() => Shown<Dimmer>.All.Remove(this);
}

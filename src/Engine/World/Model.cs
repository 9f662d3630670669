namespace Scurry.Engine;

public enum Surface
{
    /// Shiny plastic.
    Toy,

    /// Clear ice: pale inside, bright at its edges.
    Ice,

    /// Shines by itself, untouched by light and shadow.
    Glow,

    /// Toy that takes no shadows, which would break on its bumps.
    Cloud = -1,
}

public enum Pattern
{
    Plain,

    /// Colour and SecondColour take turns around the middle.
    TwoColours,

    /// All colours around the middle.
    Rainbow,
}

public enum FillDirection
{
    /// From the side nearest to the player.
    Up,
    Down,

    /// From both ends to the middle.
    Inwards,
}

/// A shape standing in the world. Moving parts such as lids and doors are children with their own Model.
public sealed class Model : Visual, IHasColour, IHasAlpha, IHasFill
{
    private Shape _shape = Shape.Nothing;
    private Colour _colour = Colour.White;
    private Colour? _shade;
    private Surface _surface;
    private Pattern _pattern;
    private Colour _secondColour = Colour.White;
    private int _bands = 3;
    private float _fill;
    private Colour _fillColour = Colour.White;
    private float _fillSoftness = 0.05f;
    private FillDirection _fillDirection;
    private float _outline;
    private Colour _outlineColour = Colour.White;
    private float _alpha = 1;
    private bool _castsShadow = true;
    private bool _coversFigures;

    public Model()
    {
    }

    public Model(Shape shape, Colour colour)
    {
        _shape = shape;
        _colour = colour;
    }

    public Shape Shape { get => _shape; set => Set(ref _shape, value); }

    /// Of all parts for which the shape names no colour of their own.
    public Colour Colour { get => _colour; set => Set(ref _colour, value); }

    /// What the colour turns to in the shade; found from the colour when not given.
    public Colour? Shade { get => _shade; set => Set(ref _shade, value); }

    public Surface Surface { get => _surface; set => Set(ref _surface, value); }

    public Pattern Pattern { get => _pattern; set => Set(ref _pattern, value); }

    public Colour SecondColour { get => _secondColour; set => Set(ref _secondColour, value); }

    /// How often the pattern repeats around the middle.
    public int Bands { get => _bands; set => Set(ref _bands, value); }

    /// Turns the pattern around the middle: 1 is a whole turn. The model itself may rest meanwhile.
    public float Spin { get; set; }

    /// From 0 to 1: how much of the shape has taken the FillColour.
    public float Fill { get => _fill; set => Set(ref _fill, Math.Clamp(value, 0, 1)); }

    public Colour FillColour { get => _fillColour; set => Set(ref _fillColour, value); }

    public float FillSoftness { get => _fillSoftness; set => Set(ref _fillSoftness, Math.Max(0, value)); }

    public FillDirection FillDirection { get => _fillDirection; set => Set(ref _fillDirection, value); }

    /// Width in world units; 0 for none.
    public float Outline { get => _outline; set => Set(ref _outline, value); }

    public Colour OutlineColour { get => _outlineColour; set => Set(ref _outlineColour, value); }

    public float Alpha { get => _alpha; set => Set(ref _alpha, value); }

    public bool CastsShadow { get => _castsShadow; set => Set(ref _castsShadow, value); }

    /// Nothing of the ground is seen within its outline, so that no shadow has to be looked for there.
    public bool HidesGround { get; init; }

    /// Drawn after the little people, so that they are seen through it: ice around them, glass tubes.
    public bool CoversFigures { get => _coversFigures; set => Set(ref _coversFigures, value); }

    /// Only its pattern moves, so that new colours can be laid over the model where it rests.
    internal bool CanTurnInPlace =>
        _pattern != Pattern.Plain && _surface == Surface.Toy && _fill <= 0 && _outline <= 0 && _shape.Mesh.Openings.Count == 0 && Object.IsUpright;

    protected override void OnEnabled() => Shown<Model>.All.Add(this);

    protected override void OnDisabled() => Shown<Model>.All.Remove(this);
}

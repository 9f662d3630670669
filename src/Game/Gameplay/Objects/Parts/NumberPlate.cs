using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A number that faces the player. People who are still to come are counted in their colour on a white pill,
/// moves in white on a dark dial, which turns red when few are left.
public sealed class NumberPlate : Component, IHasColour
{
    private static readonly Shape _pill = new("Number pill", static mesh => mesh
        .Gloss(0.3f).Box(1.08f, 0.12f, 0.7f, corner: 0.35f, edge: 0.06f));

    private static readonly Shape _dial = new("Number dial", static mesh => mesh
        .Gloss(0.5f).Cylinder(0.5f, 0.12f, edge: 0.06f, colour: Materials.Enamel)
        .Gloss(0.2f).Cylinder(0.41f, 0.03f, edge: 0.01f, at: new(0, 0.115f, 0)));

    /// Held out towards the player, so that nobody's head covers it. From above it seems to be in its place.
    private static readonly Vector3 _near = -WorldCamera.Forward * 0.7f;

    private readonly bool _countsPeople;
    private readonly Model _plate;
    private readonly WorldText _text;

    private NumberPlate(bool countsPeople, float size)
    {
        _countsPeople = countsPeople;
        _plate = new Model(countsPeople ? _pill : _dial, Colour.White)
        {
            Surface = countsPeople ? Surface.Glow : Surface.Toy,
            CastsShadow = false,
            LocalPosition = _near * size,
            LocalRotation = Turn.Degrees(-30, 0, 0),
            LocalScale = new Vector3(size),
        };
        _text = new WorldText { Height = 0.66f * size, OutlineColour = countsPeople ? Colour.Clear : Materials.Night, LocalPosition = (_near + new Vector3(0, 0.12f, -0.07f)) * size };
        Attach(_plate, _text);
    }

    /// That of the people who are counted, or of the dial.
    public Colour Colour
    {
        get;
        set
        {
            field = value;
            if (_countsPeople)
                _text.Colour = Colour.Lerp(value, 0x3a2a6a, 0.4f);
            else
                _plate.Colour = value;
        }
    }

    public int Number
    {
        set => _text.Text = value.ToString();
    }

    public static NumberPlate ForPeople(Colour colour, float size = 1) => new(countsPeople: true, size) { Colour = colour };

    public static NumberPlate ForMoves(float size = 1) => new(countsPeople: false, size) { Colour = Materials.Night };

    /// So few moves are left that the player should hurry.
    public void Warn(bool isUrgent) => Colour = isUrgent ? Materials.Danger : Materials.Night;
}

/*
 * Builds a chest from three models: a body, a lid and a flat inside that is dark when shut and
 * glows when open. The shapes are static and shared by all chests; the stage only chooses the
 * colour. IsOpen sets the whole look at once, and Open uses it before it animates the lid.
 * PictureOf reads the same stage table, so the flat picture goes with the model's colour.
 */
using Scurry.Engine;

namespace Scurry.Game.Events.WeeklyQuest;

/// A toy chest with golden fittings, each stage's in a colour of its own. The lid turns about its back edge.
public sealed class ToyChest : Component
{
    private const float OpenDegrees = 80;

    /// <summary>
    /// Taken by stage modulo 4, so stage 4 is blue again. Each name also ends a picture's name in
    /// PictureOf, so a new entry needs a picture too.
    /// </summary>
    private static readonly (string Name, Colour Colour)[] _stages = [("blue", 0x3f8cff), ("green", 0x3ed052), ("violet", 0xa85cff), ("orange", 0xff8c1a)];
    /// <summary>
    /// Static fields are set in the order they are written, so the colours stay above the shapes
    /// whose builders read them.
    /// </summary>
    private static readonly Colour _gold = 0xffc531;
    private static readonly Colour _dark = 0x4a1c66;
    private static readonly Colour _light = 0xffe9a0;

    private static readonly Shape _body = new("Chest", static mesh => mesh
        .Gloss(0.6f).Box(1.3f, 0.62f, 0.86f, corner: 0.14f, edge: 0.05f)
        .Gloss(0.9f)
        .Box(1.36f, 0.12f, 0.92f, corner: 0.16f, edge: 0.05f, at: new(0, 0.54f, 0), colour: _gold)
        .Box(0.16f, 0.6f, 0.92f, corner: 0.05f, edge: 0.03f, at: new(-0.44f, 0, 0), colour: _gold)
        .Box(0.16f, 0.6f, 0.92f, corner: 0.05f, edge: 0.03f, at: new(0.44f, 0, 0), colour: _gold));

    /// <summary>
    /// Modelled from its hinge: the vault is 0.43 deep to each side and centred at -0.43, so its
    /// back edge lies at depth 0, the point the lid turns about.
    /// </summary>
    private static readonly Shape _lidShape = new("Chest lid", static mesh =>
    {
        mesh.Gloss(0.6f).Loft(Vault(halfWidth: 0.65f, halfDepth: 0.43f, height: 0.4f), at: new(0, 0, -0.43f));
        foreach (float x in (float[])[-0.44f, 0.44f])
            mesh.Gloss(0.9f).Loft(Vault(halfWidth: 0.08f, halfDepth: 0.46f, height: 0.43f), at: new(x, 0.012f, -0.43f), colour: _gold);

        mesh.Box(0.28f, 0.3f, 0.14f, corner: 0.06f, edge: 0.05f, at: new(0, -0.16f, -0.9f), colour: _gold)
            .Ball(0.05f, at: new(0, 0, -0.97f), colour: 0x7a3a00)
            .Gloss(0).Box(1.1f, 0.02f, 0.66f, corner: 0.1f, edge: 0.01f, at: new(0, -0.015f, -0.43f), colour: _dark);
    });

    private static readonly Shape _insideShape = new("Chest inside", static mesh => mesh.Box(1.16f, 0.02f, 0.72f, corner: 0.1f, edge: 0.01f));

    private readonly Model _inside = new(_insideShape, _dark) { LocalPosition = new(0, 0.66f, 0) };
    private readonly Model _lid;

    public ToyChest(int stage)
    {
        var colour = _stages[stage % _stages.Length].Colour;
        // Depth 0.43 is half the body's 0.86, which puts the hinge on the body's back edge.
        _lid = new Model(_lidShape, colour) { LocalPosition = new(0, 0.68f, 0.43f) };
        Attach(new Model(_body, colour), _inside, _lid);
    }

    /// At once.
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            _inside.Colour = value ? _light : _dark;
            _inside.Surface = value ? Surface.Glow : Surface.Toy;
            _lid.LocalRotation = Turn.Degrees(value ? OpenDegrees : 0, 0, 0);
        }
    }

    /// Shut, for where a small one will do.
    public static string PictureOf(int stage) => "chest-" + _stages[stage % _stages.Length].Name;

    /// The lid flies up.
    public void Open(float seconds)
    {
        // Sets the colour and glow, but also turns the lid fully open, so the next line shuts it
        // again to give the tween its start. IsOpen is already true while the lid still moves.
        IsOpen = true;
        _lid.LocalRotation = Turn.Degrees(0, 0, 0);
        Tween.Rotate(_lid, Turn.Degrees(OpenDegrees, 0, 0), seconds, Ease.OutBack);
    }

    /// Round from front to back, straight from left to right.
    private static Ring[] Vault(float halfWidth, float halfDepth, float height) =>
    [
        .. Enumerable.Range(0, 9).Select(static i => i * MathF.PI / 16)
            .Select(angle => new Ring(halfWidth - 0.03f * MathF.Sin(angle), halfDepth * (0.35f + 0.65f * MathF.Cos(angle)), 0.03f, height * MathF.Sin(angle))),
    ];
}

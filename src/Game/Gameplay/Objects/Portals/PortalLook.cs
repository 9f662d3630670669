using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A white plate with a dark well and a candy rim around it. Kinds paint the rim by giving it a pattern;
/// a rainbow takes its place for a while.
public sealed class PortalLook : Component
{
    private const float RainbowTurnsPerSecond = 0.7f;

    private static readonly SizedShape<int> _plateShapes = new("Portal plate", static (mesh, size) => mesh
        .Gloss(0.02f).Box(size - 0.05f, 0.06f, size - 0.05f, corner: 0.2f, edge: 0.03f));

    private static readonly SizedShape<int> _wellShapes = new("Portal well", static (mesh, size) => mesh
        .Hole(RadiusOf(size), depth: 2.2f * RadiusOf(size), at: new Vector3(0, 0.07f, 0)));

    private static readonly SizedShape<int> _rimShapes = new("Portal rim", static (mesh, size) => mesh
        .Gloss(1).Hoop(RadiusOf(size), ThicknessOf(size), at: new Vector3(0, 0.1f, 0)));

    /// Only the rim gives way under people: it is drawn anew as long as it moves, and the rest need not be.
    private readonly SceneObject _ring = new("Ring");

    private readonly Model _well = new() { Name = "Well" };
    private readonly Model _rainbow = new() { Name = "Rainbow", Pattern = Pattern.Rainbow, Bands = 1, Active = false };
    private readonly Burst _splash = new() { Name = "Splash", Count = 3 };
    private bool _isClosed;

    /// From the middle to where people stand on the rim before they jump.
    public float RimRadius { get; private set; }

    public Model Rim { get; } = new() { Name = "Rim", CastsShadow = false };

    /// How fast the rim's own pattern goes round.
    public float TurnsPerSecond { get; set; }

    public bool IsRainbow
    {
        get => _rainbow.Active;
        set => (_rainbow.Active, Rim.Active) = (value, !value);
    }

    public void Build(int size, ColorType color)
    {
        _well.Shape = _wellShapes.Of(size);
        Rim.Shape = _rainbow.Shape = _rimShapes.Of(size);
        Attach(new Model(_plateShapes.Of(size), Palette.Of(ColorType.GridLight)) { Name = "Plate" }, _well, _ring, _splash);
        Rim.Object.Parent = _rainbow.Object.Parent = _ring;
        RimRadius = RadiusOf(size);
        _splash.LocalScale = new Vector3(size);
        Paint(color);
    }

    public void Paint(ColorType color)
    {
        Rim.Colour = Palette.Of(color);
        _well.Colour = Colour.Lerp(Palette.Of(color), Palette.Of(ColorType.HoleMask), 0.1f);
    }

    /// The answer to a tap that called somebody.
    public void Dip()
    {
        Settle();
        new Sequence(_ring)
            .Append(Tween.Scale(_ring, new Vector3(0.95f, 0.7f, 0.95f), 0.07f))
            .Append(Tween.Scale(_ring, 1, 0.3f, Ease.OutBack));
    }

    /// Somebody has jumped in.
    public void Swallow(ColorType color)
    {
        if (_isClosed)
            return;

        Settle();
        Tween.PunchScale(_ring, new Vector3(0.04f, 0.3f, 0.04f), 0.25f, swings: 3);
        if (!Object.ActiveInScene)
            return;

        _splash.Colours = [Palette.Of(color), Palette.Of(color), Colour.White];
        _splash.Play();
    }

    /// For good, also if somebody still runs up to it.
    public Tween Close()
    {
        Settle();
        _isClosed = true;
        return Tween.Scale(Object, 0, 0.3f, Ease.InBack);
    }

    protected override void OnFrame()
    {
        if (IsRainbow)
            _rainbow.Spin = (_rainbow.Spin + RainbowTurnsPerSecond * Time.Delta) % 1;
        else if (TurnsPerSecond != 0)
            Rim.Spin = (Rim.Spin + TurnsPerSecond * Time.Delta) % 1;
    }

    private void Settle()
    {
        Tween.StopAll(_ring);
        _ring.LocalScale = Vector3.One;
    }

    private static float ThicknessOf(int size) => 0.16f + 0.05f * size;

    private static float RadiusOf(int size) => size / 2f - 0.08f - ThicknessOf(size) / 2;
}

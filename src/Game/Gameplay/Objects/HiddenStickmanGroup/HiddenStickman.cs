using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Dark behind a question mark. It has its colour all the same, and only ordinary holes cannot call it.
public sealed class HiddenStickman : SimpleStickman
{
    private const float RevealSeconds = 0.4f;

    private readonly WorldText _mark = new("?") { Height = 0.74f, Colour = Materials.Gold, OutlineColour = Materials.Night };

    public HiddenStickman(ColorType color)
        : base(color)
    {
        Figure!.Colour = 0x7060b8;
        Attach(_mark);
        _mark.LocalPosition = new Vector3(0, 0.95f, 0.3f);
    }

    public bool IsHidden { get; private set; } = true;

    public override bool IsAvailable() => !IsHidden && base.IsAvailable();

    public override bool CanBePickedByUfo(in UfoContext context) => true;

    public override void OnRainbowUsed(in RainbowContext context) => Reveal();

    /// It can be called at once, while its colour still comes.
    public void Reveal()
    {
        if (!IsHidden)
            return;

        IsHidden = false;
        Tween.Scale(_mark, 0, 0.2f, Ease.InBack).Then(() => _mark.Active = false);
        Tween.Colour(Figure!, Palette.Of(ColorProperty.GetColor()), RevealSeconds);
    }
}

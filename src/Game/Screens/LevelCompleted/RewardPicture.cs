/*
 * Pictures the reward of a win in one of two ways, with the coins below in either case. ShowStar
 * lets a star spin and grow into place among sparkles, while ShowProgress fills the next feature's
 * picture from left to right. Both begin with ShowParts, which stops the animations of the other
 * way and switches its parts off. Until one of the two is called, neither group is hidden.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// What the win has brought: a star, or a part of the way to the next new thing, and the coins.
internal sealed class RewardPicture : Panel
{
    private const float FillSeconds = 1;

    private readonly Picture _star = new("star") { Size = new(250), Offset = new(0, -58) };
    private readonly Emitter _sparkles = new(ParticleStyle.Sparkle) { Offset = new(0, -58), Rate = 9 };
    private readonly Picture _ground = new() { Size = new(200), Offset = new(0, -98), Colour = 0x2a1580, IsStencil = true };
    private readonly Picture _fill = new() { Size = new(200), Offset = new(0, -98), FillWay = FillWay.LeftToRight };
    private readonly Label _progress = new() { Style = TextStyle.Title with { Size = 54 }, Offset = new(0, 44) };
    private readonly Label _coins = new() { Style = TextStyle.Prize };

    public RewardPicture()
    {
        Size = new Vector2(700, 440);
        Add(_sparkles);
        Add(_star);
        // Added before _fill, so that the coloured picture covers the dark shape as it grows.
        Add(_ground);
        Add(_fill);
        Add(_progress);
        Add(new Row
        {
            Anchor = Anchor.Bottom,
            Offset = new(0, -20),
            Children = { (Coin = new Picture("coin") { Size = new(96) }), _coins },
        });
    }

    /// Where the coins set out from.
    public Picture Coin { get; }

    public int Coins
    {
        set => _coins.Text = $"+{value}";
    }

    public void ShowStar()
    {
        // Has to come first: it stops the star's old tweens, which would otherwise work against
        // the new start values and tweens.
        ShowParts(isStar: true);
        // Both tweens wait 0.25 s, so the star starts at no size and turned by 70 degrees, and
        // stays unseen until then.
        _star.LocalScale = Vector3.Zero;
        _star.LocalRotation = Turn.Degrees(0, 0, -70);
        Tween.Scale(_star, 1, 0.6f, Ease.OutBack).After(0.25f).WhileActive();
        Tween.Rotate(_star, Quaternion.Identity, 0.6f, Ease.OutBack).After(0.25f).WhileActive();
    }

    public void ShowProgress(FeatureUnlocks next, float progress)
    {
        ShowParts(isStar: false);
        _ground.Sprite = _fill.Sprite = next.Picture;
        // Progress outside 0 to 1 is clamped, so 1.2 ends at a full picture and "%100". The tween
        // belongs to _fill, which is how ShowParts can stop it.
        Tween.Value(0, Math.Clamp(progress, 0, 1), FillSeconds, part =>
        {
            _fill.Fill = part;
            _progress.Text = $"{next.Name} %{MathF.Round(part * 100).ToString(CultureInfo.InvariantCulture)}";
        }, Ease.OutCubic, _fill).WhileActive();
    }

    private void ShowParts(bool isStar)
    {
        Tween.StopAll(_fill);
        Tween.StopAll(_star.Object);
        _star.Active = _sparkles.Active = isStar;
        _ground.Active = _fill.Active = _progress.Active = !isStar;
    }
}

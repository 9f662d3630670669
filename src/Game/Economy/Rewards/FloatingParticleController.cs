/*
 * Draws one icon with its amount and a hidden badge, and adds the steps of a multiplying hit to a
 * sequence that the caller owns. The badge slides into the amount, the text changes as it arrives,
 * then the amount swells and settles. Two hits can follow each other on one sequence, since the
 * first step puts the badge back to its start.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Economy;

/// An icon on its way, with its amount.
internal sealed class FloatingParticleController : UiElement
{
    /// <summary>
    /// 0.35 to fly in and 0.12 each to swell and to settle make 0.59 seconds, which is what
    /// AppendHit adds to a sequence.
    /// </summary>
    public const float HitDuration = FlySeconds + 2 * PunchSeconds;

    private const float FlySeconds = 0.35f;
    private const float PunchSeconds = 0.12f;
    private const float AmountSize = 22;

    /// At the scale of 3 to 6 that icons with amounts have.
    private static readonly Vector2 _ownSize = new(44);
    private static readonly Vector2 _amountPlace = new(0, 22);
    private static readonly Vector2 _badgeStart = new(48, -12);

    private readonly Label _amount;
    private readonly Label _badge = new() { Style = TextStyle.Outlined(AmountSize * 1.2f, 0x8c0d38) with { Colour = 0xffe14a }, Wraps = false, Active = false };

    public FloatingParticleController(string sprite, string amount, Vector2? size)
    {
        Size = size ?? _ownSize;
        TakesTaps = false;
        _amount = new Label(amount) { Style = TextStyle.Outlined(AmountSize, 0x1f1560), Wraps = false, Offset = _amountPlace };
        Add(new Picture(sprite) { Anchor = Anchor.Stretch });
        Add(_amount);
        Add(_badge);
    }

    public Tween FadeAmount(float seconds) => Tween.Fade(_amount, 0, seconds, Ease.InQuad);

    /// A badge such as "x2" flies into the amount, which jumps to its new value.
    public void AppendHit(Sequence sequence, string label, string finalAmount) => sequence
        .Call(() =>
        {
            (_badge.Text, _badge.Offset, _badge.LocalScale, _badge.Active) = (label, _badgeStart, Vector3.One, true);
            // These two tweens run beside the sequence; the Wait of the same FlySeconds holds back
            // the new amount until the badge is there.
            Tween.Slide(_badge, _amountPlace, FlySeconds, Ease.InBack);
            Tween.Scale(_badge, 0, FlySeconds, Ease.InCubic);
        })
        .Wait(FlySeconds)
        .Call(() =>
        {
            _amount.Text = finalAmount;
            ParticleService.SpawnFinish(_amount.ScreenRect.Centre, 1.4f);
        })
        .Append(Tween.Scale(_amount, 1.5f, PunchSeconds, Ease.OutQuad))
        .Append(Tween.Scale(_amount, 1, PunchSeconds, Ease.InQuad))
        .Call(() => _badge.Active = false);
}

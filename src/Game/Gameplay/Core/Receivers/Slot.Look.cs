using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The white tray and what is written on it.
public sealed partial class Slot
{
    private static readonly Colour _emptyMat = 0xa9a1f2;

    private readonly Model _tray = new(ReceiverShapes.Tray, Colour.White);

    /// Comes over the tray, which keeps its place in the still picture, and its shadow with it.
    private readonly Model _expecting = new(ReceiverShapes.Tray, Colour.White) { Outline = 0.06f, OutlineColour = 0xffe27a, CastsShadow = false, Active = false };

    private readonly Model _mat = new(ReceiverShapes.TrayMat, _emptyMat);
    private readonly NumberPlate _count = NumberPlate.ForPeople(0x7a50e8, size: 0.66f);

    /// Where people appear before they walk to their seat.
    public SceneObject SpawnPoint { get; } = new("Spawn point");

    /// Above a rainbow slot.
    public SceneObject UfoSpawnPoint { get; } = new("Ufo spawn point");

    /// The colour on the mat follows when somebody arrives.
    public void ApplyVisualColor()
    {
        var color = Color.GetColor();
        bool hasColour = !IsRainbowSlot && color != ColorType.None;
        _mat.Colour = hasColour ? Colour.Lerp(Palette.Of(color), Colour.White, 0.35f) : _emptyMat;
        _mat.Pattern = IsRainbowSlot ? Pattern.Rainbow : Pattern.Plain;
        _tray.Pattern = _expecting.Pattern = _mat.Pattern;
    }

    /// What a rainbow still takes. How full an ordinary slot is can be seen.
    public void UpdateCountText()
    {
        _count.Active = IsRainbowSlot;
        _count.Number = RainbowRemaining;
    }

    private void BuildTray()
    {
        Attach(_tray, _expecting, _mat, _count, SpawnPoint, UfoSpawnPoint);
        _count.LocalPosition = new Vector3(0, ReceiverShapes.TrayRim + 0.2f, -ReceiverShapes.TrayDepth / 2 - 0.2f);
        SpawnPoint.LocalPosition = new Vector3(0, ReceiverShapes.TrayFloor, Seating.Front);
        UfoSpawnPoint.LocalPosition = new Vector3(0, 3, 0);
    }

    private void ShowExpecting(bool expecting) => _expecting.Active = expecting;

    private void ThrowColours() => Burst.At(Object, Position, Palette.Confetti);

    private void BeatCount(bool isStrong)
    {
        float half = isStrong ? 0.1f : 0.075f;
        Tween.StopAll(_count);
        _count.LocalScale = Vector3.One;
        Tween.Scale(_count, isStrong ? 1.3f : 1.2f, half).Then(() =>
        {
            if (isStrong)
                ThrowColours();

            Tween.Scale(_count, 1, isStrong ? 0.15f : half);
        });
    }
}

using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The small UFO that people drop out of, a little behind them, so that it hides nobody.
/// It pops up when it is needed and is gone as quickly.
public sealed class HoverUfo : Component
{
    private const float AppearSeconds = 0.18f;
    private const float Behind = 0.5f;

    private readonly Model _body = new(ReceiverShapes.Ufo, 0xd8d4f4) { CastsShadow = false, CoversFigures = true };
    private bool _isShown;

    public HoverUfo()
    {
        Attach(_body);
        Active = false;
    }

    /// Where people appear, just below.
    public SceneObject SpawnPoint { get; } = new("Spawn point");

    public bool IsShown
    {
        get => _isShown;
        set
        {
            if (_isShown == value)
                return;

            _isShown = value;
            Active = true;
            Tween.StopAll(this);
            if (value)
            {
                LocalScale = default;
                Tween.Scale(this, 1, AppearSeconds, Ease.OutBack);
            }
            else
            {
                Tween.Scale(this, 0, AppearSeconds, Ease.InBack).Then(() => Active = false);
            }
        }
    }

    public Colour Colour
    {
        get => _body.Colour;
        set => _body.Colour = value;
    }

    protected override void OnFrame() => _body.LocalPosition = new Vector3(0, 0.05f * MathF.Sin(9 * (float)Time.Now), 0);

    /// Stays there whether the UFO is shown or not.
    public void HoverOver(SceneObject receiver, Vector3 place)
    {
        Object.Parent = receiver;
        LocalPosition = place + new Vector3(0, 0, Behind);
        SpawnPoint.Parent = receiver;
        SpawnPoint.LocalPosition = place with { Y = place.Y - 0.8f };
    }
}

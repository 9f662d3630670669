using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Announces a special level: its signs pop in one after another, stay for a moment and whirl away.
public class LevelSplash : UiElement
{
    private const float EnterSeconds = 0.8f;
    private const float SignEnterSeconds = 0.4f;
    private const float HoldSeconds = 1;
    private const float ExitSeconds = 0.6f;
    private const float SignExitSeconds = 0.5f;
    private const float LeastScale = 0.1f;
    private const float Whirl = 45;

    /// The level can be played a little before the last of the splash has faded.
    private const float OverEarly = 0.17f;

    private readonly Shade _shade = new(0.97f);
    private readonly UiElement[] _signs;
    private Sequence? _motion;

    public LevelSplash(SplashType type, params UiElement[] signs)
    {
        SplashType = type;
        _signs = signs;
        Active = false;
        Add(_shade);
        Add(signs);
    }

    public SplashType SplashType { get; }

    public void StartEnter()
    {
        Active = true;
        _motion?.Stop();
        Reset();
        var enter = _motion = new Sequence(this);
        for (int i = 0; i < _signs.Length; i++)
        {
            _signs[i].LocalScale = Vector3.Zero;
            enter.Insert(i * Stagger(EnterSeconds, SignEnterSeconds), Tween.Scale(_signs[i], 1, SignEnterSeconds, Ease.OutBounce));
        }

        enter.Wait(HoldSeconds).Call(StartExit);
    }

    /// As it was before its first appearance.
    protected virtual void Reset()
    {
        _shade.Alpha = 1;
        _shade.TakesTaps = true;
        foreach (var sign in _signs)
        {
            sign.LocalRotation = Quaternion.Identity;
            sign.Active = true;
        }
    }

    /// Some signs have something else to do when the others go.
    protected virtual bool LeavesWithOthers(UiElement sign) => true;

    /// Called shortly before the splash has faded.
    protected virtual void OnLeaving() => Finish();

    protected void Finish()
    {
        _shade.TakesTaps = false;
        GameplayEvents.PublishNormalSplashCompleted();
    }

    protected override void OnDisabled() => _motion?.Stop();

    private void StartExit()
    {
        var exit = _motion = new Sequence(this);
        exit.Insert(0, Tween.Fade(_shade, 0, ExitSeconds, Ease.Linear));
        for (int i = 0; i < _signs.Length; i++)
        {
            var sign = _signs[i];
            if (!LeavesWithOthers(sign))
                continue;

            float at = i * Stagger(ExitSeconds, SignExitSeconds);
            exit.Insert(at, Tween.Scale(sign, LeastScale, SignExitSeconds, Ease.InBack));
            exit.Insert(at, Tween.Spin(sign, new Vector3(0, 0, Whirl), SignExitSeconds, Ease.InBack).Then(() => sign.Active = false));
        }

        exit.CallAt(ExitSeconds - OverEarly, OnLeaving);
    }

    private float Stagger(float all, float one) => _signs.Length < 2 ? 0 : (all - one) / (_signs.Length - 1);
}

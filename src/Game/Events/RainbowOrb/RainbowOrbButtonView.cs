/*
 * Shows the charge of the level's orb on a round button and decides when it may be pressed. Bind
 * ties the view to the manager's current service, on enabling and on each loaded level, and hides
 * the button if there is none. From then on ShowCharge follows the service's signal, while OnFrame
 * polls the slots to set whether the button reacts, how it looks and whether the tutorial runs.
 * Press starts Use, and as long as _use is set OnFrame leaves the look alone.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.RainbowOrb;

/// The orb beside the boosters, in levels where it is awake: it takes on colour from below, and shoots when it is full.
public sealed partial class RainbowOrbButtonView : UiElement, IEnterAnimation
{
    /// Those who wait may only be changing places.
    private const float ReadySlotEmptyDebounce = 0.5f;
    private const float FillSeconds = 0.5f;
    private const float EnterDelay = 0.18f;
    private const float EnterSeconds = 0.725f;
    private const float Below = 420;

    private static readonly ButtonStyle _asleep = ButtonStyle.Blue with { Face = PanelStyle.Night with { EdgeWidth = 7, Depth = 12 } };

    private readonly Button _root;
    private readonly UiElement _orb;
    private readonly Picture _fill = new("rainbow-orb") { Size = new(158), FillWay = FillWay.BottomToTop };
    private readonly Emitter _sparkles = new(ParticleStyle.Sparkle with { Spread = 60, Seconds = (0.7f, 1.2f) });
    private RainbowOrbService? _service;
    private IDisposable? _charging;
    /// <summary>
    /// In unscaled time, so the debounce runs on real seconds even when game time is slowed or
    /// stopped.
    /// </summary>
    private double _lastUsable;
    private float _charge;
    private bool _isAwake;

    public RainbowOrbButtonView()
    {
        Size = new Vector2(196);
        Add(_root = new Button(Press)
        {
            Name = "Rainbow Orb",
            Size = Size,
            Radius = 98,
            Style = _asleep,
            KeepsColours = true,
            Children =
            {
                (_orb = new UiElement
                {
                    Size = new(158),
                    Anchor = Anchor.Centre,
                    Offset = new(0, -6),
                    Children = { new Picture("rainbow-orb") { Size = new(158), Colour = 0x5c5494 }, _fill },
                }),
                _sparkles,
            },
        });
    }

    private static RainbowOrbManager Manager => ServiceLocator.RainbowOrbManager;

    private static GameplayController? Game => GameLoop.Current.Scenes.First<GameplayController>();

    /// Nothing is decided yet, and no beam is on its way.
    public bool IsPressable => _service is { IsReady: true } && _use == null
        && Game is { State: GameState.NotStarted or GameState.Playing or GameState.StopInput };

    public void Press() => Use().Forget();

    /// Hops in after the boosters.
    public void PlayEnterAnimation()
    {
        // Set at once, so the button already waits 420 below its place during the delay. As part
        // goes from 0 to 1 the offset shrinks to 0.
        _root.Offset = new(0, Below);
        Tween.Run(_root, EnterSeconds, part => _root.Offset = new(0, Below * (1 - part)), Ease.OutBack).After(EnterDelay);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(GameEvents.OnLevelLoaded, Bind);
        Listen(GameplayEvents.OnLevelFail, () => _use?.Cancel());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Bind();
    }

    protected override void OnDisabled()
    {
        _use?.Cancel();
        _charging?.Dispose();
        // Without a service OnFrame returns at once, until Bind finds one again.
        _service = null;
        base.OnDisabled();
    }

    protected override void OnFrame()
    {
        if (_service == null)
            return;

        _root.Interactable = IsPressable;
        if (IsPressable)
            ExplainOnce();
        else if (ServiceLocator.TutorialSystemManager.CurrentTutorialId == RainbowOrbInGameTutorialDefinition.TutorialId && _use == null)
            ServiceLocator.TutorialSystemManager.CancelCurrentTutorial();

        if (_service.HasUsableSlot())
            _lastUsable = Time.UnscaledNow;

        // Use ends with Wake(false). If it was cancelled before the first strike the charge is
        // still full, and the next frame can wake the orb again.
        if (_use != null)
            return;

        // Looser than IsPressable: if the last usable slot empties at 10.0 s, the button stops
        // reacting at once but stays gold until 10.5 s, so the look doesn't flicker.
        bool isAwake = _service.Charge >= _service.Max && Time.UnscaledNow - _lastUsable < ReadySlotEmptyDebounce;
        if (isAwake != _isAwake)
            Wake(isAwake);

        // Swings between 0.94 and 1.06, about once in 0.9 seconds.
        if (_isAwake)
            _orb.LocalScale = new Vector3(1 + 0.06f * MathF.Sin(7 * (float)Time.Now));
    }

    /// To the orb of the level that is shown. There may be none.
    private void Bind()
    {
        // Bind can run more than once, and a listener left over would answer each change twice.
        _charging?.Dispose();
        // The manager replaces Service on the same OnLevelLoaded signal, so its PrepareLevel has
        // to run before this for the new one to be found.
        _service = Manager.IsAvailableInLevel ? Manager.Service : null;
        _root.Active = _service != null;
        if (_service == null)
            return;

        _charging = _service.OnChargeChanged.Listen(ShowCharge);
        // Taken over silently, so charge that was there before binding doesn't count as a rise in
        // ShowCharge.
        _charge = _service.Charge;
        _fill.Fill = _service.NormalizedCharge;
        Wake(false);
    }

    private void ShowCharge(float charge)
    {
        // Only a rise is celebrated. Decay, a use, or a box closed when the orb is already at its
        // maximum brings no higher value and stays quiet. The pitch climbs with the charge, for
        // example to 1.25 at half.
        if (charge > _charge)
        {
            Feedback.Moment("token", volume: 0.35f, pitch: 1 + _service!.NormalizedCharge / 2);
            _sparkles.Burst(10);
            Tween.PunchScale(_orb, 0.25f, FillSeconds, swings: 3);
        }

        _charge = charge;
        // An older fill tween would otherwise go on writing its own target over the new one.
        Tween.StopAll(_fill);
        Tween.Fill(_fill, _service!.NormalizedCharge, FillSeconds, Ease.OutQuad);
    }

    /// <summary>
    /// OnFrame calls this on a change only, since each call with true plays the sound and the burst
    /// again.
    /// </summary>
    private void Wake(bool isAwake)
    {
        _isAwake = isAwake;
        _root.Style = isAwake ? ButtonStyle.Gold : _asleep;
        _sparkles.Rate = isAwake ? 9 : 0;
        if (!isAwake)
            return;

        Feedback.Moment("unlock");
        _sparkles.Burst(24);
    }

    private void ExplainOnce()
    {
        var tutorials = ServiceLocator.TutorialSystemManager;
        // Asked on every frame in which the button is pressable, so a running tutorial has to stop
        // it from starting another.
        if (tutorials.IsRunningTutorial
            || tutorials.IsTutorialCompleted(RainbowOrbInGameTutorialDefinition.TutorialId)
            || _service!.CountOccupiedSlots() < Manager.Config.inGameTutorialFillCount)
            return;

        tutorials.RunTutorialAsync(RainbowOrbInGameTutorialDefinition.Create(() => _root.Object), Lifetime).Forget();
    }
}

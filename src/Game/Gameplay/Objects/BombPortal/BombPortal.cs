using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Every move on the board burns its fuse, rainbows excepted. When it has burned down while people of the hole's
/// colour still wait, the level is lost in a blast. Once none of them waits, the bomb is out for good.
public sealed class BombPortal(ColorType color, int moves, int warningThreshold) : SingleColorPortal(color)
{
    private const float LastSeconds = 0.25f;
    private const float TremblingSeconds = 0.35f;

    /// Reaches everybody on the board.
    private const float BlastRadius = 20;

    private enum Fuse
    {
        Burning,
        BurnedDown,
        Exploded,
        Out,
    }

    private readonly BombPortalLook _bomb = new();
    private Fuse _fuse;
    private Tween? _lastMoment;

    public int RemainingCounter { get; private set; } = moves;

    public override bool IsBusy => _fuse == Fuse.BurnedDown;

    private bool IsSomebodyWaiting => LevelState.AllStickmen.Any(stickman =>
        stickman.State is StickmanState.Idle or StickmanState.InContainer && IsSuitable(stickman));

    protected override void OnCreated()
    {
        base.OnCreated();
        Look.Attach(_bomb);
        _bomb.Rest(GridSize.X);
        ShowCounter();
        Listen(GameEvents.OnPortalAcceptStickmen, OnMove);
        Listen(GameEvents.OnUfoPickupAnimationCompleted, PutOutIfNobodyWaits);
        Listen(GameEvents.OnBoardPickupCompleted, PutOutIfNobodyWaits);
        Listen(GameEvents.OnKeepPlaying, TakeBack);
    }

    private void OnMove()
    {
        if (_fuse != Fuse.Burning)
            return;

        if (!IsSomebodyWaiting)
            PutOut();
        else if (!LevelState.IsRainbowMove)
            BurnOn();
    }

    private void BurnOn()
    {
        Feedback.Moment("timer-tick");
        if (RemainingCounter > 0)
        {
            RemainingCounter--;
            ShowCounter();
        }

        if (RemainingCounter > 0)
            return;

        _fuse = Fuse.BurnedDown;
        _lastMoment = Tween.Delay(LastSeconds, Expire, this);
    }

    private void ShowCounter() => _bomb.Show(RemainingCounter, isUrgent: RemainingCounter <= warningThreshold);

    private void Expire()
    {
        GameEvents.OnBombExpired.Raise();
        _lastMoment = _bomb.Tremble(TremblingSeconds).Then(Explode);
    }

    private void Explode()
    {
        _fuse = Fuse.Exploded;
        ExplosionService.Explode(Look.Position, BlastRadius);
        _bomb.Explode();
    }

    private void PutOutIfNobodyWaits()
    {
        if (_fuse is Fuse.Burning or Fuse.BurnedDown && !IsSomebodyWaiting)
            PutOut();
    }

    private void PutOut()
    {
        _fuse = Fuse.Out;
        _lastMoment?.Stop();
        _bomb.Vanish();
    }

    /// The player goes on: everybody is back on their feet, and this is an ordinary hole from now on.
    private void TakeBack()
    {
        if (_fuse == Fuse.Out || RemainingCounter > 0)
            return;

        ExplosionService.RewindAll();
        PutOut();
    }
}

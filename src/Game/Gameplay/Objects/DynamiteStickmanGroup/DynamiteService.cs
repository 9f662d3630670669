namespace Scurry.Game.Gameplay;

/// Burns the fuses of all dynamite, wherever a move is made; a rainbow burns none. What has burned down while its
/// people still wait loses the level.
public sealed class DynamiteService : ObstacleService
{
    private DynamiteStickmanGroup[] _groups = [];
    private bool _hasExploded;

    private IEnumerable<DynamiteStickmanGroup> Armed => _groups.Where(static group => !group.IsCleared);

    public override void OnLevelReady() => _groups = [.. LevelState.AllStickmanGroups.OfType<DynamiteStickmanGroup>()];

    protected override void OnCreated()
    {
        Listen(GameEvents.OnPeopleLeft, PutOutAbandoned);
        Listen(GameEvents.OnPortalAcceptStickmen, CountMove);
        Listen(GameEvents.OnKeepPlaying, TakeBack);
    }

    private void PutOutAbandoned()
    {
        foreach (var group in Armed)
        {
            if (!group.IsAnybodyWaiting)
                group.Clear();
        }
    }

    private void CountMove()
    {
        if (LevelState.IsRainbowMove)
            return;

        foreach (var group in Armed)
            group.CountDown();

        if (!_hasExploded && Armed.FirstOrDefault(static group => group.IsExpired) is { } expired)
            Explode(expired);
    }

    /// One blast is enough for all that have burned down together.
    private void Explode(DynamiteStickmanGroup group)
    {
        _hasExploded = true;
        group.Explode();
        GameEvents.OnDynamiteExpired.Raise();
    }

    /// The player goes on: everybody is back on their feet, without what has burned down.
    private void TakeBack()
    {
        if (!_hasExploded)
            return;

        _hasExploded = false;
        ExplosionService.RewindAll();
        foreach (var group in Armed)
        {
            if (group.IsExpired)
                group.Clear();
        }
    }
}

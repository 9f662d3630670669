namespace Scurry.Game.Gameplay;

public sealed class DynamiteStickmanGroupData : GroupData
{
    /// Moves until it goes off.
    public int InitialCounter { get; set; } = 8;

    /// From so few moves on it warns the player.
    public int WarningThreshold { get; set; } = 3;
}

public sealed class DynamiteStickmanGroupFactory : GroupFactory<DynamiteStickmanGroupData>
{
    protected override Stickman MakeStickman(DynamiteStickmanGroupData data) => new SimpleStickman(data.Color);

    protected override StickmanGroup MakeGroup(DynamiteStickmanGroupData data) =>
        new DynamiteStickmanGroup(data.InitialCounter, data.WarningThreshold);
}

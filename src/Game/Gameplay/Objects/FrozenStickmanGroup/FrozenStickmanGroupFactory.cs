/*
 * Turns the level data into frozen people of one colour and a group that holds the ice count, 8
 * unless the level sets it.
 */
namespace Scurry.Game.Gameplay;

public sealed class FrozenStickmanGroupData : GroupData
{
    /// How many others must go before the ice breaks.
    public int IceCount { get; set; } = 8;
}

public sealed class FrozenStickmanGroupFactory : GroupFactory<FrozenStickmanGroupData>
{
    protected override Stickman MakeStickman(FrozenStickmanGroupData data) => new FrozenStickman(data.Color);

    protected override StickmanGroup MakeGroup(FrozenStickmanGroupData data) => new FrozenStickmanGroup(data.IceCount);
}

/*
 * Makes hidden people and their group, giving both the colour, which the group compares with
 * people lifted beside it.
 */
namespace Scurry.Game.Gameplay;

public sealed class HiddenStickmanGroupData : GroupData;

public sealed class HiddenStickmanGroupFactory : GroupFactory<HiddenStickmanGroupData>
{
    protected override Stickman MakeStickman(HiddenStickmanGroupData data) => new HiddenStickman(data.Color);

    protected override StickmanGroup MakeGroup(HiddenStickmanGroupData data) => new HiddenStickmanGroup(data.Color);
}

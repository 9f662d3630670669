/*
 * Makes groups whose people are each a SimpleStickman of the data's colour.
 */
namespace Scurry.Game.Gameplay;

public sealed class StickmanGroupData : GroupData;

public sealed class StickmanGroupFactory : GroupFactory<StickmanGroupData>
{
    protected override Stickman MakeStickman(StickmanGroupData data) => new SimpleStickman(data.Color);
}

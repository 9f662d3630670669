namespace Scurry.Game.Gameplay;

/// Its references name the groups it is tied to. One side is enough.
public sealed class ConnectedStickmanGroupData : GroupData;

public sealed class ConnectedStickmanGroupFactory : GroupFactory<ConnectedStickmanGroupData>
{
    protected override Stickman MakeStickman(ConnectedStickmanGroupData data) => new SimpleStickman(data.Color);

    protected override StickmanGroup MakeGroup(ConnectedStickmanGroupData data) => new ConnectedStickmanGroup();
}

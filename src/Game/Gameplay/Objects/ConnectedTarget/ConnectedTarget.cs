using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Tied to boxes of other columns, with which it moves up and leaves. Full before them, it shuts and waits.
public sealed class ConnectedTarget(ColorType color) : Target(color)
{
    private readonly List<ConnectedTarget> _partners = [];

    /// Held back only by the columns of its partners.
    private bool IsWaitingForPartners => Row > 0 && LevelState.TargetColumns[Column][0] == this;

    /// People also look past a front of the same colour, but this one may be stuck there for long. It takes them
    /// when all the others are ready to come to the front with it.
    public override bool CanAccept(Stickman stickman) => base.CanAccept(stickman)
        && (Row == 0 || Group.Targets.All(target => target == this || target is ConnectedTarget { IsWaitingForPartners: true }));

    public override void LinkTo(LevelPart other)
    {
        if (other is not ConnectedTarget partner || partner == this)
        {
            Log.Error($"[ConnectedTarget] {Name} cannot be tied to {other.Name}.");
            return;
        }

        if (_partners.Contains(partner))
            return;

        _partners.Add(partner);
        partner._partners.Add(this);
        Group.Join(partner.Group);
        if (Column < partner.Column)
            ConnectedTargetLook.Tie(Box, partner.Box);
        else
            ConnectedTargetLook.Tie(partner.Box, Box);
    }

    public override void OnStickmanArrived()
    {
        base.OnStickmanArrived();
        if (ArrivedCount >= Capacity)
            Box.Close();
    }
}

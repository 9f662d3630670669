/*
 * Keeps its ties in pairs: LinkTo makes the ropes once and gives the same array to both groups, so
 * that either can hide them. When a group is selected, it marks its idle partners as pulled, waits
 * FollowSeconds and requests a selection for those still marked. A selected partner then pulls its
 * own partners in the same way. The ropes vanish when somebody of the group jumps into a hole or
 * is picked by the UFO.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Tied to other groups, which follow it into its hole a moment later, whatever their colour, and pull others in turn.
public sealed class ConnectedStickmanGroup : StickmanGroup
{
    private const float FollowSeconds = 0.3f;
    private const float Gap = 0.38f;

    private sealed record Link(ConnectedStickmanGroup Partner, ConnectedPeopleRope[] Ropes);

    private readonly List<Link> _links = [];
    private readonly List<Rope> _belts = [];
    private bool _isPulled;

    public override bool IsWaitingForSelection => _isPulled;

    public IEnumerable<ConnectedStickmanGroup> Partners => _links.Select(static link => link.Partner);

    private bool IsIdle => Stickmen.All(static stickman => stickman.State == StickmanState.Idle);

    public override void LinkTo(LevelPart other)
    {
        if (other is not ConnectedStickmanGroup partner || partner == this)
        {
            Log.Error($"[ConnectedStickmanGroup] {Name} cannot be tied to {other.Name}.");
            return;
        }

        // Tie also enters this group at the partner, so a level that names the tie from both ends
        // gets one set of ropes.
        if (Partners.Contains(partner))
            return;

        // People must stand in their places by now, since each rope takes its length at rest from
        // the distance between its two.
        var ropes = RopesTo(partner);
        Object.Parent!.Attach([.. ropes.Select(static rope => rope.Object)]);
        Tie(partner, ropes);
        partner.Tie(this, ropes);
    }

    public override void OnGroupSelected(Portal portal, IGroupSelectionProvider provider, IReadOnlyList<IReadOnlyList<Vector3>> paths)
    {
        // The pull is answered. Another partner still waiting to request this group finds the mark
        // cleared and leaves it alone.
        _isPulled = false;
        PullPartners(portal, provider, paths).Forget();
    }

    public override void OnSelectionFailed() => _isPulled = false;

    /// No rope holds against a UFO.
    public override void OnStickmanPickedByUfo(Stickman stickman)
    {
        // Untie changes the partner's list and not this one, which Partners is still reading.
        foreach (var partner in Partners)
            partner.Untie(this);

        Drop(_links);
        _links.Clear();
        _isPulled = false;
    }

    protected override void OnCreated() => Listen(GameEvents.OnStickmanJumpedIntoPortal, (stickman, _) =>
    {
        if (stickman.Group == this)
            Drop(_links);
    });

    private async Task PullPartners(Portal portal, IGroupSelectionProvider provider, IReadOnlyList<IReadOnlyList<Vector3>> paths)
    {
        // Chosen before the wait, so that those who were busy then are not asked later. In a chain
        // A, B, C, selecting A pulls B; B then pulls C, but not A if A is already running.
        ConnectedStickmanGroup[] pulled = [.. Partners.Where(static partner => partner.IsIdle)];
        foreach (var partner in pulled)
            partner._isPulled = true;

        await Wait.Seconds(FollowSeconds, Lifetime);
        foreach (var partner in pulled)
        {
            // Another hole or the UFO may have been faster.
            if (partner._isPulled)
                provider.RequestGroupSelection(partner, portal, paths);
        }
    }

    /// Between those who face each other. From one row to another they run up the gap between the people.
    private ConnectedPeopleRope[] RopesTo(ConnectedStickmanGroup partner)
    {
        var way = partner.Position - Position;
        // The longer way decides, and sideways wins a draw. A partner 4 to the right and 1 up gets
        // ropes from our 1 to its 0 and from our 3 to its 2. In the other direction the two ropes
        // shift by 0.38 towards each other.
        return MathF.Abs(way.X) >= MathF.Abs(way.Z)
            ? way.X > 0 ? [Rope(1, 0), Rope(3, 2)] : [Rope(0, 1), Rope(2, 3)]
            : way.Z > 0 ? [Rope(0, 2, Gap), Rope(1, 3, -Gap)] : [Rope(2, 0, Gap), Rope(3, 1, -Gap)];

        ConnectedPeopleRope Rope(int ours, int theirs, float aside = 0) => new(Stickmen[ours], partner.Stickmen[theirs], aside);
    }

    private void Tie(ConnectedStickmanGroup partner, ConnectedPeopleRope[] ropes)
    {
        _links.Add(new Link(partner, ropes));
        // One set of belts serves all ties, so a second partner adds none.
        if (_belts.Count == 0)
            _belts.AddRange(Stickmen.Select(static stickman => ConnectedPeopleRope.BeltOn(stickman)));
    }

    private void Untie(ConnectedStickmanGroup partner)
    {
        _links.RemoveAll(link => link.Partner == partner);
        // The partner that breaks the tie hides the shared ropes itself. Here the belts alone are
        // left to drop, and they stay on while another tie holds.
        if (_links.Count == 0)
            Drop([]);
    }

    /// With the belts.
    private void Drop(IEnumerable<Link> links)
    {
        foreach (var rope in links.SelectMany(static link => link.Ropes).Concat(_belts))
            rope.Active = false;
    }
}

/*
 * Draws the lockdown hole's lamps, lid and move counter on the orders of LockdownPortal. Fit is
 * called once after attaching, to suit the size of the hole. Progress lights the lamps, and Close
 * drops the lid and shows the counter when it has landed. Open hides the counter, swings the lid
 * up and shrinks it away. Both stop the lid's running tweens first, because a door may be reopened
 * while it is still falling.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Four lamps behind the hole, one more for each move elsewhere, and a heavy lid that falls shut at the fourth.
internal sealed class LockdownPortalLook : Component
{
    private const int Lamps = 4;
    private const float FallSeconds = 0.45f;
    private const float RiseSeconds = 0.3f;

    /// <summary>
    /// Ten degrees past the vertical, so the open lid leans back from the hole.
    /// </summary>
    private static readonly Quaternion _upright = Turn.Degrees(-100, 0, 0);

    private static readonly Shape _bar = new("Lockdown bar", static mesh => mesh
        .Gloss(0.6f).Box(1.9f, 0.62f, 0.34f, corner: 0.17f, edge: 0.14f));

    private static readonly Shape _lamp = new("Lockdown lamp", static mesh => mesh.Gloss(1).Ball(0.19f));

    /// Hangs by its far edge.
    private static readonly Shape _lid = new("Lockdown lid", static mesh => mesh
        .Gloss(0.6f)
        .Cylinder(0.7f, 0.14f, edge: 0.07f, at: new(0, 0, -0.7f), colour: Materials.Steel)
        .Box(0.08f, 0.03f, 1.24f, corner: 0.04f, edge: 0.02f, at: new(0, 0.13f, -0.7f), colour: Materials.Night)
        .Box(1.24f, 0.03f, 0.08f, corner: 0.04f, edge: 0.02f, at: new(0, 0.13f, -0.7f), colour: Materials.Night));

    private readonly Model[] _lamps = new Model[Lamps];
    private readonly SceneObject _hinge = new("Hinge");
    private readonly Model _door = new(_lid, Colour.White) { Active = false };
    private readonly NumberPlate _moves = NumberPlate.ForMoves();
    private int _progress;

    public LockdownPortalLook()
    {
        Attach(new Model(_bar, Materials.Indigo) { LocalPosition = new Vector3(0, 0, 0.92f) }, _hinge, _moves);
        _hinge.Attach(_door);
        _moves.LocalPosition = new Vector3(0, 0.25f, 0);
        _moves.Active = false;
        for (int i = 0; i < Lamps; i++)
        {
            // Centred on the bar: the four lamps stand at -0.66, -0.22, 0.22 and 0.66.
            _lamps[i] = new Model(_lamp, Materials.Night) { LocalPosition = new Vector3((i - 1.5f) * 0.44f, 0.56f, 0.84f) };
            Attach(_lamps[i]);
        }
    }

    /// Large holes have thinner rims, so their lids are larger still.
    public void Fit(int holeSize, float rimRadius)
    {
        // Dividing by size cancels the scale that the hinge inherits, so the lid follows the rim
        // alone. A hole of size 2 with a rim radius of 1 gives a lid scale of 1.27 and a lid
        // radius of about 0.89.
        float size = holeSize / 2f, lid = 1.27f * rimRadius / size;
        LocalScale = new Vector3(size);
        _hinge.LocalScale = new Vector3(lid);
        // Moves the hinge back by the lid's scaled radius, which brings the middle of the shut lid
        // over the middle of the hole.
        _hinge.LocalPosition = new Vector3(0, 0.1f, 0.7f * lid);
    }

    /// Moves elsewhere since somebody last came in.
    public int Progress
    {
        set
        {
            for (int i = 0; i < Lamps; i++)
                _lamps[i].Colour = i < value ? Materials.Danger : Materials.Night;

            // Only a rise makes a lamp jump, and a rise from zero or more is at least 1, so the
            // index cannot be negative. A count of 5, possible after a shutting was put off, is
            // held to the last lamp.
            if (value > _progress)
                Tween.PunchScale(_lamps[Math.Min(value, Lamps) - 1], 0.5f, 0.35f, swings: 3);

            _progress = value;
        }
    }

    public int MovesToOpen
    {
        set => _moves.Number = value;
    }

    public void Close()
    {
        // A rise still under way would otherwise turn the lid against the fall and switch it off
        // at its end.
        Tween.StopAll(_door.Object);
        _door.Active = true;
        // Open leaves the lid shrunk to nothing, so its size and angle are set anew before each
        // fall.
        _door.LocalScale = Vector3.One;
        _door.LocalRotation = _upright;
        Tween.Rotate(_door, Quaternion.Identity, FallSeconds, Ease.OutBounce).Then(() => ShowMoves(true));
    }

    public void Open()
    {
        ShowMoves(false);
        Tween.StopAll(_door.Object);
        new Sequence(_door.Object)
            .Append(Tween.Rotate(_door, _upright, RiseSeconds, Ease.InQuad))
            .Append(Tween.Scale(_door, 0, 0.15f, Ease.InBack))
            .Then(() => _door.Active = false);
    }

    private void ShowMoves(bool visible)
    {
        // Without this, a repeated call would make a plate that is already shown grow from nothing
        // again.
        if (_moves.Active == visible)
            return;

        _moves.Active = visible;
        _moves.LocalScale = Vector3.Zero;
        Tween.Scale(_moves, 1, 0.2f, Ease.OutBack);
    }
}

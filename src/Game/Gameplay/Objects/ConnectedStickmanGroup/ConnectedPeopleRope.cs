using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// An elastic cord between two people. It hangs a little, swings behind them when they run, and grows thin as they part.
internal sealed class ConnectedPeopleRope : Rope
{
    private const int PointCount = 10;
    private const float Slack = 0.12f;
    private const float Thickness = 0.24f;
    private const float ThinWhenStretched = 0.55f;
    private const float Damping = 0.03f;
    private const float Stillness = 0.0005f;

    /// In a crowd no more than heads and shoulders can be seen.
    private const float Chest = 0.62f;
    private const float InFront = 0.22f;

    private readonly Vector3[] _points = new Vector3[PointCount];
    private readonly Vector3[] _before = new Vector3[PointCount];
    private readonly Vector3[] _shown = new Vector3[PointCount];
    private readonly float _restLength;
    private bool _isSwinging = true;

    /// It may run a little aside of them, so that it crosses nobody's face.
    public ConnectedPeopleRope(SceneObject one, SceneObject other, float aside)
    {
        (From, To, Colour) = (one, other, Materials.Rope);
        Offset = new Vector3(aside, Chest, -InFront);
        _restLength = Vector3.Distance(one.Position, other.Position);
        for (int i = 0; i < PointCount; i++)
            _points[i] = _before[i] = Vector3.Lerp(one.Position, other.Position, Part(i)) + Offset;

        Points = _shown;
    }

    /// Everybody who is tied to somebody wears one.
    public static Rope BeltOn(SceneObject person)
    {
        var (left, right) = (new SceneObject("Left hip"), new SceneObject("Right hip"));
        var belt = new Rope { From = left, To = right, Width = Thickness, Colour = Materials.Rope };
        person.Attach(left, right, belt);
        left.LocalPosition = new Vector3(-0.17f, Chest, InFront);
        right.LocalPosition = new Vector3(0.17f, Chest, InFront);
        return belt;
    }

    protected override void OnAfterFrame()
    {
        // Bright in the dark when both of them are.
        Object.Layer = From!.Layer == To!.Layer ? From.Layer : Layers.Default;
        Vector3 start = From.Position + Offset, end = To.Position + Offset;
        if (!_isSwinging && start == _points[0] && end == _points[^1])
            return;

        Swing(start, end);
        float stretch = Math.Clamp(Vector3.Distance(start, end) / _restLength - 1, 0, 1);
        Width = Thickness * (1 - stretch * ThinWhenStretched);
        for (int i = 0; i < PointCount; i++)
            _shown[i] = _points[i] - Vector3.UnitY * Slack * (1 - stretch) * 4 * Part(i) * (1 - Part(i));
    }

    private static float Part(int point) => point / (PointCount - 1f);

    /// Each point goes on as it went, and its neighbours pull it back to its share of the way between the ends.
    private void Swing(Vector3 start, Vector3 end)
    {
        _isSwinging = false;
        (_points[0], _points[^1]) = (start, end);
        for (int i = 1; i < PointCount - 1; i++)
        {
            var speed = (_points[i] - _before[i]) * (1 - Damping);
            _before[i] = _points[i];
            _points[i] += speed;
        }

        for (int i = 1; i < PointCount - 1; i++)
        {
            _points[i] = Vector3.Lerp(_points[i], (_points[i - 1] + _points[i + 1]) / 2, 0.5f);
            _isSwinging |= Vector3.Distance(_points[i], _before[i]) > Stillness;
        }
    }
}

using System.Numerics;

namespace Scurry.Engine;

/// A named animation, written down as tracks of poses in time:
///   new Motion("open", 1.2f)
///       .Turn(lid, (0, 0), (0.2f, 6), (0.7f, -70))
///       .Scale(body, (0, 1), (0.15f, 1.12f), (0.4f, 1))
///       .Raise(0.7f, "burst")
/// Poses are counted from how the parts stood when the animator first moved them.
public sealed class Motion(string name, float seconds, bool loops = false)
{
    private readonly record struct Track(SceneObject Part, Action<Rest, float> Show);

    /// How a part stood at first.
    internal readonly record struct Rest(SceneObject Part, Vector3 Position, Quaternion Rotation, Vector3 Scale);

    private readonly List<Track> _tracks = [];
    private readonly List<(float At, string What)> _events = [];

    public string Name => name;

    public float Seconds => seconds;

    public bool Loops => loops;

    internal IEnumerable<SceneObject> Parts => _tracks.Select(static track => track.Part);

    /// Degrees about the view, clockwise in the interface.
    public Motion Turn(SceneObject part, params (float At, float Degrees)[] keys) =>
        Add(part, keys, static (rest, degrees) => rest.Part.LocalRotation = rest.Rotation * Engine.Turn.Degrees(0, 0, degrees));

    public Motion Scale(SceneObject part, params (float At, float Times)[] keys) =>
        Add(part, keys, static (rest, times) => rest.Part.LocalScale = rest.Scale * times);

    /// Wider and lower, or narrower and higher, without growing.
    public Motion Squash(SceneObject part, params (float At, float Times)[] keys) =>
        Add(part, keys, static (rest, times) => rest.Part.LocalScale = rest.Scale * new Vector3(times, 1 / MathF.Max(0.1f, times), 1));

    public Motion MoveX(SceneObject part, params (float At, float By)[] keys) =>
        Add(part, keys, static (rest, by) => rest.Part.LocalPosition = rest.Part.LocalPosition with { X = rest.Position.X + by });

    public Motion MoveY(SceneObject part, params (float At, float By)[] keys) =>
        Add(part, keys, static (rest, by) => rest.Part.LocalPosition = rest.Part.LocalPosition with { Y = rest.Position.Y + by });

    /// Tells the animator's listeners that something happens now.
    public Motion Raise(float at, string what)
    {
        _events.Add((at, what));
        return this;
    }

    internal void Show(Dictionary<SceneObject, Rest> rests, float time)
    {
        foreach (var track in _tracks)
        {
            if (track.Part.Exists)
                track.Show(rests[track.Part], time);
        }
    }

    /// What happens after one moment and up to another.
    internal IEnumerable<string> EventsBetween(float after, float until) =>
        _events.Where(entry => entry.At > after && entry.At <= until).OrderBy(static entry => entry.At).Select(static entry => entry.What);

    private Motion Add(SceneObject part, (float At, float Value)[] keys, Action<Rest, float> set)
    {
        _tracks.Add(new Track(part, (rest, time) => set(rest, ValueAt(keys, time))));
        return this;
    }

    private static float ValueAt((float At, float Value)[] keys, float time)
    {
        int next = Array.FindIndex(keys, key => key.At > time);
        if (next == 0)
            return keys[0].Value;

        if (next < 0)
            return keys[^1].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        return float.Lerp(from.Value, to.Value, Ease.InOutSine.At((time - from.At) / (to.At - from.At)));
    }
}

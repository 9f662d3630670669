namespace Scurry.Engine;

/// Tells models at rest, which are painted once into a still picture, from those in motion, which are drawn
/// each frame. Whoever moves leaves the picture at once and comes back when it has rested for a while.
internal sealed class Stillness
{
    private sealed class Entry(Model model)
    {
        public Model Model { get; } = model;

        public int PlaceVersion { get; set; }

        public int LookVersion { get; set; }

        public bool IsPainted { get; set; }

        public float Spin { get; set; }

        public float PaintedSpin { get; set; }

        public WorldBox PaintedBox { get; set; }

        public bool HasPaintedShadow { get; set; }

        public double RestingSince { get; set; }

        /// Doubles each time it starts again, so that nervous things don't cause endless painting.
        public double Patience { get; set; } = 0.25;

        public int LastSeen { get; set; }
    }

    /// So many newcomers at once, or more than there are others, are a new board, which is painted straight away.
    private const int NewBoard = 40;

    /// Only a few come back in each frame, as painting takes time, and fewer still while others are leaving.
    private const double Calm = 0.3;
    private const int MostReturningAtOnce = 2;

    private readonly Dictionary<Model, Entry> _entries = [];
    private int _round;
    private double _now;
    private double _lastLeft = double.MinValue;

    /// Everything has just been replaced.
    public bool IsNewBoard { get; private set; }

    /// Nothing has set off for a while.
    public bool IsCalm => _now - _lastLeft >= Calm;

    /// In the still picture.
    public List<Model> Resting { get; } = [];

    /// Those in the still picture whose pattern has turned since.
    public List<Model> Turning { get; } = [];

    /// To be drawn each frame.
    public List<Model> Moving { get; } = [];

    /// Where the still picture is out of date.
    public List<WorldBox> Changed { get; } = [];

    /// Those that throw or threw a shadow.
    public List<WorldBox> ChangedShadows { get; } = [];

    public void Update(IReadOnlyList<Model> shown, double now)
    {
        _round++;
        _now = now;
        Resting.Clear();
        Turning.Clear();
        Moving.Clear();
        Changed.Clear();
        ChangedShadows.Clear();
        int newcomers = shown.Count(model => !_entries.ContainsKey(model));
        IsNewBoard = newcomers >= NewBoard || newcomers > shown.Count / 2;
        int room = IsNewBoard ? int.MaxValue : IsCalm ? MostReturningAtOnce : 1;
        foreach (var model in shown)
        {
            if (model.Alpha <= 0 || model.Shape.Mesh.Vertices.Count == 0)
                continue;

            if (!_entries.TryGetValue(model, out var entry))
                _entries[model] = entry = new Entry(model) { RestingSince = IsNewBoard ? double.MinValue : now, LookVersion = -1 };

            bool isNew = entry.LookVersion < 0;
            bool hasTurned = model.Pattern != Pattern.Plain && entry.Spin != model.Spin;
            bool changed = entry.PlaceVersion != model.Object.PlaceVersion || entry.LookVersion != model.LookVersion
                || hasTurned && !model.CanTurnInPlace;
            entry.PlaceVersion = model.Object.PlaceVersion;
            entry.LookVersion = model.LookVersion;
            entry.Spin = model.Spin;
            entry.LastSeen = _round;
            if (changed && !isNew)
            {
                entry.RestingSince = now;
                Remove(entry, now);
            }

            if (!entry.IsPainted && room > 0 && now - entry.RestingSince >= entry.Patience && CanRest(model))
            {
                room--;
                entry.IsPainted = true;
                entry.PaintedSpin = model.Spin;
                entry.PaintedBox = WorldBox.Of(model);
                entry.HasPaintedShadow = model.CastsShadow;
                MarkChanged(entry);
            }

            (entry.IsPainted ? Resting : Moving).Add(model);
            if (entry.IsPainted && entry.PaintedSpin != model.Spin && model.Pattern != Pattern.Plain)
                Turning.Add(model);
        }

        foreach (var (model, entry) in _entries)
        {
            if (entry.LastSeen == _round)
                continue;

            Remove(entry, now);
            _entries.Remove(model);
        }
    }

    /// Also for those that are drawn each frame although they rest.
    public bool HasRested(Model model) =>
        _entries.TryGetValue(model, out var entry) && _now - entry.RestingSince >= entry.Patience;

    private static bool CanRest(Model model) => model.Alpha >= 1 && !model.CoversFigures;

    private void Remove(Entry entry, double now)
    {
        if (!entry.IsPainted)
            return;

        entry.IsPainted = false;
        entry.Patience = Math.Min(4, entry.Patience * 2);
        _lastLeft = now;
        MarkChanged(entry);
    }

    private void MarkChanged(Entry entry)
    {
        Changed.Add(entry.PaintedBox);
        if (entry.HasPaintedShadow)
            ChangedShadows.Add(entry.PaintedBox);
    }
}

using System.Collections.Concurrent;

namespace Scurry.Engine;

/// The loaded scenes, and the lists of components that want to live each frame.
public sealed class SceneTree
{
    private readonly record struct Entry(Component Component, int Ticket)
    {
        public bool IsValid => Component.IsRunning && Component.Ticket == Ticket;
    }

    private readonly record struct Description(string Name, int BuildIndex, Action<SceneObject> Build);

    /// Which callbacks a class has at all, so that the others cost nothing.
    private static readonly ConcurrentDictionary<Type, (bool Frame, bool AfterFrame)> _wishes = new();

    private readonly List<Description> _descriptions = [];
    private readonly List<SceneObject> _roots = [];
    private readonly List<Entry> _starting = [];
    private readonly List<Entry> _frame = [];
    private readonly List<Entry> _afterFrame = [];

    internal SceneTree()
    {
        Kept = AddRoot("Kept");
        Active = AddRoot("Empty");
    }

    /// Raised after another scene has replaced the last one.
    public event Action<SceneObject>? Changed;

    /// The root of the scene that is being played.
    public SceneObject Active { get; private set; }

    /// What stands under this root stays when another scene is loaded.
    public SceneObject Kept { get; }

    public void Describe(string name, int buildIndex, Action<SceneObject> build) =>
        _descriptions.Add(new Description(name, buildIndex, build));

    /// Replaces the scene at the start of the next frame.
    public Task Load(string name) => Load(Described(scene => scene.Name.Equals(name, StringComparison.OrdinalIgnoreCase), name));

    public Task Load(int buildIndex) => Load(Described(scene => scene.BuildIndex == buildIndex, $"number {buildIndex}"));

    /// Every component of this class or interface in all scenes.
    public IEnumerable<T> All<T>(bool inactiveToo = false) where T : class =>
        _roots.SelectMany(root => root.AllInChildren<T>(inactiveToo));

    public T? First<T>(bool inactiveToo = false) where T : class => All<T>(inactiveToo).FirstOrDefault();

    internal void Register(Component component)
    {
        var entry = new Entry(component, component.Ticket);
        if (!component.IsStarted)
            _starting.Add(entry);

        var wishes = WishesOf(component.GetType());
        if (wishes.Frame)
            _frame.Add(entry);

        if (wishes.AfterFrame)
            _afterFrame.Add(entry);
    }

    internal void Forget(SceneObject root) => _roots.Remove(root);

    internal void RunStartAndFrame()
    {
        // Starting one object may bring in others: they start in this frame too.
        for (int i = 0; i < _starting.Count; i++)
        {
            if (!_starting[i].IsValid || _starting[i].Component.IsStarted)
                continue;

            _starting[i].Component.IsStarted = true;
            _starting[i].Component.RunStart();
        }

        _starting.Clear();

        Run(_frame, static component => component.RunFrame());
    }

    internal void RunAfterFrame() => Run(_afterFrame, static component => component.RunAfterFrame());

    internal void DestroyAll()
    {
        foreach (var root in _roots.ToArray())
            root.Destroy();
    }

    /// Faults stay with their component. Those that come in meanwhile live from the next frame on.
    private static void Run(List<Entry> entries, Action<Component> callback)
    {
        int count = entries.Count;
        for (int i = 0; i < count; i++)
        {
            var component = entries[i].Component;
            if (!entries[i].IsValid || !component.IsStarted)
                continue;

            try
            {
                callback(component);
            }
            catch (Exception e)
            {
                Log.Error(e, component.GetType().Name);
            }
        }

        entries.RemoveAll(static entry => !entry.IsValid);
    }

    private static (bool Frame, bool AfterFrame) WishesOf(Type type)
    {
        if (_wishes.TryGetValue(type, out var wishes))
            return wishes;

        return _wishes[type] = (Overrides(type, "OnFrame"), Overrides(type, "OnAfterFrame"));
    }

    private static bool Overrides(Type type, string callback)
    {
        const System.Reflection.BindingFlags Callbacks = System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic;
        return type.GetMethod(callback, Callbacks, [])!.DeclaringType != typeof(Component);
    }

    private Description Described(Func<Description, bool> wanted, string what)
    {
        int index = _descriptions.FindIndex(scene => wanted(scene));
        return index >= 0 ? _descriptions[index] : throw new UnknownSceneException(what, _descriptions.Select(static scene => scene.Name));
    }

    private async Task Load(Description scene)
    {
        await Wait.NextFrame();

        var last = Active;
        last.Destroy();
        Active = AddRoot(scene.Name);
        scene.Build(Active);
        Changed?.Invoke(Active);
    }

    private SceneObject AddRoot(string name)
    {
        var root = new SceneObject(name);
        _roots.Add(root);
        root.IsSceneRoot = true;
        return root;
    }
}

public sealed class UnknownSceneException(string wanted, IEnumerable<string> known)
    : ArgumentException($"There is no scene {wanted}. There are: {string.Join(", ", known)}.");

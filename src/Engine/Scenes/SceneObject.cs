namespace Scurry.Engine;

/// A thing in the scene: a place in the tree and in the world, and the components that make it something.
public sealed partial class SceneObject
{
    private static int _lastId;

    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];

    public SceneObject(string name = "Object", SceneObject? parent = null)
    {
        Name = name;
        Id = Interlocked.Increment(ref _lastId);
        if (parent != null)
            Parent = parent;
    }

    public string Name { get; set; }

    /// Unique in this run of the program.
    public int Id { get; }

    public bool Exists { get; private set; } = true;

    public IReadOnlyList<SceneObject> Children => _children;

    /// The object's own switch; see ActiveInScene.
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            RefreshTree();
        }
    } = true;

    /// It and all its parents are active, and the topmost one stands in a scene.
    public bool ActiveInScene { get; private set; }

    public SceneObject? Parent
    {
        get;
        set
        {
            if (field == value)
                return;

            if (!Exists)
                throw new InvalidOperationException($"{Name} has been destroyed.");

            if (value is { Exists: false })
                throw new InvalidOperationException($"{Name} cannot join {value.Name}, which has been destroyed.");

            for (var above = value; above != null; above = above.Parent)
            {
                if (above == this)
                    throw new InvalidOperationException($"{Name} cannot be its own parent.");
            }

            field?._children.Remove(this);
            field = value;
            value?._children.Add(this);
            MarkMoved();
            RefreshTree();
        }
    }

    /// Place among its brothers and sisters; later ones are drawn above in the interface.
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;

            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
        }
    }

    /// The root of a loaded scene has no parent, yet is in the scene.
    internal bool IsSceneRoot
    {
        get;
        set
        {
            field = value;
            RefreshTree();
        }
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.AttachTo(this);
        _components.Add(component);
        component.Refresh();
        return component;
    }

    /// Takes things in as children. They keep their places, now counted from this object.
    public void Attach(params ReadOnlySpan<SceneObject> parts)
    {
        foreach (var part in parts)
            part.Parent = this;
    }

    /// The same for one that is needed further on: _lid = Attach(new Model(_shape, Palette.Of(colour))).
    public T Attach<T>(T part) where T : Component
    {
        part.Object.Parent = this;
        return part;
    }

    /// The first component of this class or interface on the object itself.
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// On the object itself or the nearest of its parents.
    public T? InParents<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// On the object itself or the first of those below it, depth first.
    public T? InChildren<T>(bool inactiveToo = false) where T : class => AllInChildren<T>(inactiveToo).FirstOrDefault();

    /// On the object itself and all below it, depth first.
    public IEnumerable<T> AllInChildren<T>(bool inactiveToo = false) where T : class
    {
        if (!Active && !inactiveToo)
            yield break;

        foreach (var component in _components)
        {
            if (component is T found)
                yield return found;
        }

        foreach (var child in _children)
        {
            foreach (var found in child.AllInChildren<T>(inactiveToo))
                yield return found;
        }
    }

    /// The first object of this name below this one, depth first.
    public SceneObject? Find(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;

            if (child.Find(name) is { } found)
                return found;
        }

        return null;
    }

    /// Ends the object and all below it, at once.
    public void Destroy()
    {
        if (!Exists)
            return;

        Active = false;
        foreach (var child in _children.ToArray())
            child.Destroy();

        foreach (var component in _components.ToArray())
            component.End();

        Parent = null;
        Exists = false;
        if (GameLoop.IsRunning)
            GameLoop.Current.Scenes.Forget(this);
    }

    public override string ToString() => Name;

    internal void Detach(Component component) => _components.Remove(component);

    private void RefreshTree()
    {
        bool active = Active && Exists && (IsSceneRoot || Parent is { ActiveInScene: true });
        if (active == ActiveInScene)
            return;

        ActiveInScene = active;
        foreach (var component in _components.ToArray())
            component.Refresh();

        foreach (var child in _children.ToArray())
            child.RefreshTree();
    }
}

using System.Numerics;

namespace Scurry.Engine;

/// What an object in the scene is or does. A component made by itself brings its own scene object, so that
/// trees can be written down as they are: new Label(), new Gate().
///
/// Callbacks come in this order: created (once, when first active in a scene), enabled, start (once, before its
/// first frame), frame, after frame, disabled, destroyed.
public abstract class Component
{
    private SceneObject? _object;
    private CancellationTokenSource? _lifetime;

    public SceneObject Object
    {
        get
        {
            if (_object == null)
                new SceneObject(GetType().Name).Add(this);

            return _object!;
        }
    }

    /// False once the component or its object has been destroyed.
    public bool Exists { get; private set; } = true;

    /// Switches only this component off; see Active for the whole object.
    public bool Enabled
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Refresh();
        }
    } = true;

    /// Callbacks are running: it exists, is enabled, and so are all its parents.
    public bool IsRunning { get; private set; }

    /// Cancelled when the component is destroyed.
    public CancellationToken Lifetime
    {
        get
        {
            _lifetime ??= new CancellationTokenSource();
            if (!Exists)
                _lifetime.Cancel();

            return _lifetime.Token;
        }
    }

    public event Action? Disabled;

    public event Action? Destroyed;

    public string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    /// The object's own switch. It shows only if all parents are active too.
    public bool Active
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    public Vector3 Position
    {
        get => Object.Position;
        set => Object.Position = value;
    }

    public Vector3 LocalPosition
    {
        get => Object.LocalPosition;
        set => Object.LocalPosition = value;
    }

    public Quaternion LocalRotation
    {
        get => Object.LocalRotation;
        set => Object.LocalRotation = value;
    }

    public Vector3 LocalScale
    {
        get => Object.LocalScale;
        set => Object.LocalScale = value;
    }

    /// Lets a component stand wherever its scene object is asked for.
    public static implicit operator SceneObject(Component component) => component.Object;

    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; set; }

    /// Tells entries of earlier lives in the frame lists from the present one.
    internal int Ticket { get; private set; }

    public T? Get<T>() where T : class => Object.Get<T>();

    public void Attach(params ReadOnlySpan<SceneObject> parts) => Object.Attach(parts);

    public T Attach<T>(T part) where T : Component => Object.Attach(part);

    public void Destroy()
    {
        if (!Exists)
            return;

        Object.Detach(this);
        End();
    }

    /// Say it once, in OnCreated: the answer then comes whenever this component is running.
    protected void Listen(AnySignal signal, Action answer) => signal.Listen(answer, this);

    protected void Listen<T>(Signal<T> signal, Action<T> answer) => signal.Listen(answer, this);

    protected void Listen<T1, T2>(Signal<T1, T2> signal, Action<T1, T2> answer) => signal.Listen(answer, this);

    protected virtual void OnCreated()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnFrame()
    {
    }

    protected virtual void OnAfterFrame()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void OnDestroyed()
    {
    }

    /// The engine's own share of enabling, which no subclass can forget to call.
    private protected virtual void OnEntering()
    {
    }

    private protected virtual void OnLeaving()
    {
    }

    internal void AttachTo(SceneObject sceneObject)
    {
        if (_object != null)
            throw new InvalidOperationException($"{GetType().Name} already belongs to {_object.Name}.");

        _object = sceneObject;
    }

    /// Brings the callbacks in line with the switches of this component and its parents.
    internal void Refresh()
    {
        bool shouldRun = Exists && Enabled && _object is { ActiveInScene: true };
        if (Exists && !IsCreated && _object is { ActiveInScene: true })
        {
            IsCreated = true;
            Guard(static component => component.OnCreated());
            shouldRun = Exists && Enabled && _object is { ActiveInScene: true };
        }

        if (shouldRun == IsRunning)
            return;

        IsRunning = shouldRun;
        if (shouldRun)
        {
            Ticket++;
            GameLoop.Current.Scenes.Register(this);
            OnEntering();
            Guard(static component => component.OnEnabled());
        }
        else
        {
            Guard(static component => component.OnDisabled());
            OnLeaving();
            Guard(static component => component.Disabled?.Invoke());
        }
    }

    internal void End()
    {
        if (!Exists)
            return;

        Exists = false;
        Refresh();
        if (IsCreated)
            Guard(static component => component.OnDestroyed());

        Guard(static component => component.Destroyed?.Invoke());
        _lifetime?.Cancel();
    }

    internal void RunStart() => Guard(static component => component.OnStart());

    internal void RunFrame() => OnFrame();

    internal void RunAfterFrame() => OnAfterFrame();

    /// One object's fault must not take the others along.
    private void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception e)
        {
            Log.Error(e, $"{GetType().Name} of {_object?.Name}");
        }
    }
}

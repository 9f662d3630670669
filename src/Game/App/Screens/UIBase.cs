using Scurry.Engine;

namespace Scurry.Game.App;

/// A screen that is opened by its name. It is built once, and hidden between its appearances.
public abstract class UIBase : UiElement
{
    private Action? _close;

    /// Called once, when the screen has next been shown.
    public event Action? Shown;

    /// Called once, when the screen has next been hidden.
    public event Action? Hidden;

    public abstract BaseUITypes BaseUIType { get; }

    /// Hides this very screen, however many there are of its name. Nothing happens when it is hidden already.
    public void Close() => _close?.Invoke();

    public virtual void Show(IBaseUIData? data)
    {
        Active = true;
        OnShown();
    }

    public virtual void Hide() => OnHidden();

    public virtual void SetData(IBaseUIData? data)
    {
    }

    internal void Construct(Action close)
    {
        _close = close;
        Furnish();
    }

    private protected virtual void Furnish() => Add(Build());

    /// What the screen looks like, as one tree.
    protected virtual UiElement? Build() => null;

    protected virtual void OnShown()
    {
        var shown = Shown;
        Shown = null;
        shown?.Invoke();
    }

    protected virtual void OnHidden()
    {
        var hidden = Hidden;
        Hidden = null;
        hidden?.Invoke();
        Active = false;
    }

    /// Swallows all taps on this screen's layer, or lets them through again.
    protected void InputBlocker(bool isBlock)
    {
        Log.Info($"[UI System] Input Blocker {isBlock}");
        Object.Parent!.Children[0].Active = isBlock;
    }
}

/// A screen that is told something when it is opened. Opened without a word, it has the usual data.
public abstract class UIBase<TData>(TData usual) : UIBase
    where TData : class, IBaseUIData
{
    private readonly TData _usual = usual;

    protected TData Data { get; private set; } = usual;

    public override void Show(IBaseUIData? data)
    {
        if (data is not (null or TData))
            Log.Warning($"[UI System] {Name} has no use for {data.GetType().Name}");

        Data = data as TData ?? _usual;
        base.Show(data);
    }

    /// News for a screen that is shown already.
    public override void SetData(IBaseUIData? data)
    {
        if (data is not TData news)
            return;

        Data = news;
        OnNews();
    }

    protected virtual void OnNews()
    {
    }
}

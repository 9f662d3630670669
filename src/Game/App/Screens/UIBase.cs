using Scurry.Engine;

namespace Scurry.Game.App;

/// A screen that is opened and closed by its name. It is built once, and hidden between its appearances.
public abstract class UIBase : UiElement
{
    /// Called once, when the screen has next been shown.
    public event Action? Shown;

    /// Called once, when the screen has next been hidden.
    public event Action? Hidden;

    public abstract BaseUITypes BaseUIType { get; }

    public virtual void Show(IBaseUIData? data)
    {
        Active = true;
        OnShown();
    }

    public virtual void Hide() => OnHidden();

    public virtual void SetData(IBaseUIData? data)
    {
    }

    internal void Construct()
    {
        Add(Build());
    }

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

/// A full page. Its parts slide in each time it is shown.
public abstract class PanelBase : UIBase
{
    public override BaseUITypes BaseUIType => BaseUITypes.Panel;

    protected override void OnShown()
    {
        base.OnShown();
        foreach (var part in Object.AllInChildren<IEnterAnimation>().ToArray())
            part.PlayEnterAnimation();
    }
}

public abstract class PopupBase : UIBase
{
    public override BaseUITypes BaseUIType => BaseUITypes.Popup;
}

public abstract class OverlayBase : UIBase
{
    public override BaseUITypes BaseUIType => BaseUITypes.Overlay;
}

public abstract class BlockerBase : UIBase
{
    public override BaseUITypes BaseUIType => BaseUITypes.Blocker;
}

/// A part of a panel that comes in with a motion of its own.
public interface IEnterAnimation
{
    void PlayEnterAnimation();
}

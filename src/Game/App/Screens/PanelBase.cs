using Scurry.Engine;

namespace Scurry.Game.App;

/// A full page. Its parts slide in each time it is shown.
public abstract class PanelBase<TData>(TData usual) : UIBase<TData>(usual)
    where TData : class, IBaseUIData
{
    public override BaseUITypes BaseUIType => BaseUITypes.Panel;

    protected override void OnShown()
    {
        base.OnShown();
        foreach (var part in Object.AllInChildren<IEnterAnimation>().ToArray())
            part.PlayEnterAnimation();
    }
}

public abstract class PanelBase() : PanelBase<IBaseUIData>(new BaseUIData());

/// A part of a panel that comes in with a motion of its own.
public interface IEnterAnimation
{
    void PlayEnterAnimation();
}

namespace Scurry.Game.App;

/// Lies over the popups and leaves them usable.
public abstract class OverlayBase<TData>(TData usual) : UIBase<TData>(usual)
    where TData : class, IBaseUIData
{
    public override BaseUITypes BaseUIType => BaseUITypes.Overlay;
}

public abstract class OverlayBase() : OverlayBase<IBaseUIData>(new BaseUIData());

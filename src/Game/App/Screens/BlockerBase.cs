namespace Scurry.Game.App;

/// Lies over everything, so that nothing else can be touched.
public abstract class BlockerBase<TData>(TData usual) : UIBase<TData>(usual)
    where TData : class, IBaseUIData
{
    public override BaseUITypes BaseUIType => BaseUITypes.Blocker;
}

public abstract class BlockerBase() : BlockerBase<IBaseUIData>(new BaseUIData());

using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds one kind of target from its record.
public abstract class TargetFactory
{
    public abstract string TargetType { get; }

    public abstract Target? Create(TargetData data, TargetSystem targets, SceneObject parent);

    public virtual void LinkReferences(Target instance, TargetData data, IReadOnlyDictionary<string, Target> all)
    {
    }

    public virtual void RegisterServices(Target instance, ILevelStateQuery levelState)
    {
    }
}

public abstract class TargetFactory<TData> : TargetFactory where TData : TargetData
{
    public override string TargetType => Kinds.NameOf(typeof(TData));

    public sealed override Target? Create(TargetData data, TargetSystem targets, SceneObject parent)
    {
        if (data is TData typed)
            return CreateTyped(typed, targets, parent);

        Log.Error($"[{GetType().Name}] Expected data type {typeof(TData).Name}, got {data.GetType().Name}");
        return null;
    }

    protected abstract Target? CreateTyped(TData data, TargetSystem targets, SceneObject parent);
}

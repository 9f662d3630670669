/*
 * Turns a target record into a target that stands in its place. Create checks that the record is a
 * TData, lets the derived class make the bare object in Make, and then sets parent, position,
 * scale and starting values itself. A record of another type is logged and gives null.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// Builds one kind of target from its record.
public abstract class TargetFactory
{
    public abstract string TargetType { get; }

    public abstract Target? Create(TargetData data, TargetSystem targets, SceneObject parent);
}

/// A kind only has to say how one is made from its record.
public abstract class TargetFactory<TData> : TargetFactory where TData : TargetData
{
    public override string TargetType => Kinds.NameOf(typeof(TData));

    public sealed override Target? Create(TargetData data, TargetSystem targets, SceneObject parent)
    {
        if (data is not TData typed)
        {
            Log.Error($"[{GetType().Name}] Expected data type {typeof(TData).Name}, got {data.GetType().Name}");
            return null;
        }

        var target = Make(typed);
        target.Object.Parent = parent;
        target.Position = targets.CalculateTargetPosition(data.Column, data.Row);
        // A row beyond those shown gets scale 0: its targets exist and have their place, but have
        // no size yet.
        target.LocalScale = new Vector3(targets.IsRowShown(data.Row) ? 1 : 0);
        target.Initialize(data.Column, data.Row, data.Capacity);
        return target;
    }

    protected abstract Target Make(TData data);
}

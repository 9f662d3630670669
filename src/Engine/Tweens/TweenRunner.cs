/*
 * Tweens add themselves here on construction, and Step advances them until they end. Stopping by
 * target leaves ended tweens listed; the next Step sweeps them out.
 */
namespace Scurry.Engine;

internal sealed class TweenRunner
{
    private readonly List<Tween> _tweens = [];

    public void Add(Tween tween) => _tweens.Add(tween);

    public void Step(float delta, float unscaledDelta)
    {
        // Tweens made by callbacks during this pass land beyond count and first move in the next
        // Step.
        int count = _tweens.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            if (tween.InSequence)
                continue;

            try
            {
                tween.Step(tween.IsUnscaled ? unscaledDelta : delta);
            }
            catch (Exception e)
            {
                Log.Error(e, "Tween");
                // Ends the failed tween without its Finished callback, so it can't throw again
                // each frame and its awaiters resume.
                tween.Stop();
            }
        }

        _tweens.RemoveAll(static tween => !tween.IsRunning || tween.InSequence);
    }

    public void StopAll(object target, bool complete)
    {
        // Those that begin because another ends are not meant.
        int count = _tweens.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _tweens[i];
            // A component also matches tweens on its scene object, but not the reverse.
            if (Equals(tween.Target, target) || tween.Target is SceneObject && target is Component component && component.Object == tween.Target)
                tween.Stop(complete);
        }
    }

    public void StopAll()
    {
        // Stopping can resume awaiting code that adds tweens, which would break enumeration of the
        // live list.
        foreach (var tween in _tweens.ToArray())
            tween.Stop();

        _tweens.Clear();
    }
}

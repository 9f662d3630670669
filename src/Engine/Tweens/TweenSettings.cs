namespace Scurry.Engine;

/// What can be said about a motion after it was made. A sequence stays a sequence: new Sequence(card).Unscaled().Append(...).
public static class TweenSettings
{
    extension<T>(T tween) where T : Tween
    {
        public T After(float delay)
        {
            tween.StartsAfter = delay;
            return tween;
        }

        /// How often it runs; every second time backwards with yoyo.
        public T Loop(int times, bool yoyo = false)
        {
            tween.Loops = times;
            tween.IsYoyo = yoyo;
            return tween;
        }

        public T Forever(bool yoyo = false) => tween.Loop(-1, yoyo);

        /// Keeps moving while the time scale is 0.
        public T Unscaled()
        {
            tween.IsUnscaled = true;
            return tween;
        }

        /// Ends when its object is switched off, not only when it is destroyed.
        public T WhileActive()
        {
            tween.OnlyWhileActive = true;
            return tween;
        }

        /// Called when it has run to its end, not when it is stopped on the way.
        public T Then(Action action)
        {
            tween.Finished += action;
            return tween;
        }
    }
}

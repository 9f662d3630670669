/*
 * Flies icons from a place to a counter, and shows bursts and streams, on one canvas above the
 * screens. FloatingTargets register while enabled, and PlayFloating looks among them for the goal.
 * It then starts one Fly per icon, which builds a single sequence: Spawn, the hits that multiply
 * the amount, the spread, a wait by index, and Travel. The order in which these are appended is
 * the order in which they are seen.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

/// Shows rewards on their way to the player, above all screens:
///   await ParticleService.PlayFloating(ItemSpriteType.Currency, chest.ScreenRect.Centre, new() { Count = 8 });
/// What flies has been granted before. Whoever waits for a flight is not called back when the scene ends under it.
public static class ParticleService
{
    public const int CanvasSortingOrder = 250;

    /// Icons with an amount swell up for so long.
    public const float SpawnPunchDuration = 0.43f;

    private const float AboveTheScreen = 200;

    private static readonly FloatingLayer _layer = new("ParticleCanvas", CanvasSortingOrder);
    private static readonly PerGame<List<FloatingTarget>> _targets = new(static () => []);

    public static float FloatingX2HitDuration => FloatingParticleController.HitDuration;

    public static float FloatingDQHitDuration => FloatingParticleController.HitDuration;

    /// To wherever this kind of reward is shown, else out at the top.
    public static Task PlayFloating(ItemSpriteType itemType, Vector2 from, FlightStyle? style = null) =>
        PlayFloating(ItemSpriteProvider.Get(itemType) ?? "", from, _targets.Value.FindLast(target => target.TargetTypes.Contains(itemType))?.Object.Get<UiElement>(), style);

    /// Ends when the last icon has arrived.
    public static async Task PlayFloating(string sprite, Vector2 from, UiElement? to, FlightStyle? style = null)
    {
        style ??= new FlightStyle();
        Feedback.Light();
        // The flights all start together and stagger themselves by their index. With a Count of 0
        // nothing flies and the wait is over at once.
        await Task.WhenAll([.. Enumerable.Range(0, style.Count).Select(index => Fly(sprite, from, to, style, index))]);
        Feedback.Light();
    }

    /// A stream of small pieces that are drawn to an element.
    public static async Task Play(string sprite, Vector2 from, UiElement to, int count = 24)
    {
        var stream = new Emitter(ParticleStyle.Pour(sprite)) { Attractor = to, EndsWhenEmpty = true };
        _layer.Canvas.Add(stream);
        stream.Position = new Vector3(from, 0);
        stream.Burst(count);
        // The burst has to come before this, since a stream without particles ends the wait.
        await Wait.Until(() => stream.Particles.IsEmpty, stream.Lifetime);
    }

    /// The burst where something arrives.
    public static void SpawnFinish(Vector2 at, float scale = 1, int pieces = 10)
    {
        var burst = new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true, LocalScale = new Vector3(scale) };
        _layer.Canvas.Add(burst);
        burst.Position = new Vector3(at, 0);
        burst.Burst(pieces);
    }

    public static void ClearAll() => _layer.Clear();

    internal static void RegisterTarget(FloatingTarget target) => _targets.Value.Add(target);

    internal static void UnregisterTarget(FloatingTarget target) => _targets.Value.Remove(target);

    private static async Task Fly(string sprite, Vector2 from, UiElement? to, FlightStyle style, int index)
    {
        string amount = style.Count == 1 ? style.AmountText : "";
        // Without a target this is null even with UseTargetSize, and the icon takes its own size
        // of 44.
        var icon = new FloatingParticleController(sprite, amount, style.UseTargetSize ? to?.Size : null);
        _layer.Canvas.Add(icon);
        icon.Position = new Vector3(from, 0);

        var way = new Sequence(icon);
        Spawn(icon, way, style);
        if (amount.Length > 0 && style.DQHit is { } hit)
            icon.AppendHit(way, hit.Label, hit.Amount);

        if (amount.Length > 0 && style.X2FinalAmountText is { } doubled)
            icon.AppendHit(way, "x2", doubled);

        var start = from + Spread(index, style.Count) * style.SpreadRadius;
        // With a SpreadRadius of 0 the start stays at from, and this step with its time drops out.
        if (start != from)
            _ = way.Append(Tween.Move(icon, new Vector3(start, 0), style.SpreadDuration, Ease.OutQuad));

        // The wait comes after the spread, so that icons spread together and leave one by one. For
        // Coins the tenth has index 9: 0.1 to grow, 0.4 to spread and 0.54 here, so it leaves
        // after 1.04 seconds and lands at 1.94.
        _ = way.Wait(index * style.DelayBetween);
        // The target's centre is read once, while the sequence is built, so a target that moves
        // later is not followed.
        Travel(icon, way, start, to?.ScreenRect.Centre ?? new Vector2(PlayerInput.DesignSize.X / 2, -AboveTheScreen), style);
        await way;
        // Throws when the icon went with its scene, so whoever waits does not take that for an
        // arrival.
        icon.Lifetime.ThrowIfCancellationRequested();
        icon.Object.Destroy();
    }

    private static void Spawn(FloatingParticleController icon, Sequence way, FlightStyle style)
    {
        float scale = style.ScaleMultiplier;
        if (style.PunchSpawn)
        {
            // The steps below last 0.23 + 0.1 + 0.1 = 0.43 seconds, the same as
            // SpawnPunchDuration; the two have to change together.
            icon.LocalScale = Vector3.Zero;
            way.Append(Tween.Scale(icon, 1.4f * scale, 0.23f, Ease.OutBackBy(3)))
                .Append(Tween.Scale(icon, scale, 0.1f, Ease.OutQuad))
                .Wait(0.1f);
            return;
        }

        icon.LocalScale = new Vector3(0.3f * scale);
        way.Append(Tween.Scale(icon, scale, 0.1f, Ease.OutBack));
    }

    private static void Travel(FloatingParticleController icon, Sequence way, Vector2 from, Vector2 to, FlightStyle style)
    {
        // Taken before the move is appended, so that what is inserted at begin runs beside the
        // flight and not after it.
        float begin = way.CurrentLength, seconds = style.Duration;
        var end = new Vector3(to, 0);
        // Y grows downwards, so taking CurveHeight away lifts the middle: from (0, 400) to (200,
        // 0) with a height of 100 the way leads through (100, 100) instead of (100, 200).
        way.Append(style.CurveHeight > 0
            ? Tween.MoveAlong(icon, [new Vector3((from + to) / 2 - new Vector2(0, style.CurveHeight), 0), end], seconds, style.Ease)
            : Tween.Move(icon, end, seconds, style.Ease));
        if (style.LandScale > 0)
            way.Insert(begin, Tween.Scale(icon, style.LandScale, seconds, Ease.Linear));

        if (style.LandRotationZ != 0)
            way.Insert(begin, Tween.Rotate(icon, Turn.Degrees(0, 0, style.LandRotationZ), seconds, Ease.Linear));

        if (style.FadeTextNearEnd)
            way.Insert(begin + seconds / 2, icon.FadeAmount(seconds / 2));

        if (style.UseFade)
            way.Insert(begin, Tween.Fade(icon, 0, seconds, Ease.InQuad));

        way.Call(() =>
        {
            // Many icons share the sparkle: ten of them make 30 pieces in all, a single one makes
            // 10.
            if (style.PlayFinishParticle)
                SpawnFinish(to, pieces: style.Count > 3 ? 3 : 10);

            style.Landed?.Invoke();
        });
        // Comes after Landed and lengthens the wait by 0.3 of the flight, which is 0.27 seconds
        // for Coins.
        if (style is { UseScale: true, LandScale: <= 0 })
            way.Append(Tween.Scale(icon, 0, seconds * 0.3f, Ease.InBack));
    }

    /// Places all over a circle of 1, so that none hides the others.
    private static Vector2 Spread(int index, int count)
    {
        var random = GameLoop.Current.Random;
        // 2.4 radians are about 137 degrees, so icons that follow each other lie well apart;
        // chance adds up to 0.6.
        var (sin, cos) = MathF.SinCos(index * 2.4f + random.NextSingle() * 0.6f);
        // The root spreads them evenly over the area instead of crowding the middle. Of ten, the
        // first lies within 0.32 of the centre and the last beyond 0.94.
        return new Vector2(cos, sin) * MathF.Sqrt((index + random.NextSingle()) / count);
    }
}

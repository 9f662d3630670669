using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Lets an amount grow on its way: "x3" turns 2 into 6.
public sealed record Bonus(string Sign, int Amount);

/// What levels have brought to a live event pops up, grows by the player's bonuses and flies to the event's place:
///   await ProgressFlight.Play(this, "comet", amount: 2, to: button, bonuses: new Bonus("x3", 6));
/// It also ends when the player leaves the page, so that whoever waits can credit the amount.
public static class ProgressFlight
{
    private const float FlightSeconds = 0.75f;
    private const float BonusSeconds = 0.35f;
    private const float PunchSeconds = 0.12f;
    private const float Curve = 60;

    /// From the event's place towards the middle of the screen.
    private const float MostAside = 170;

    /// With the x2 bonus, what the levels brought without it grows on its way.
    public static Task PlayDoubled(UiElement layer, string picture, UiElement to, int plain, int amount) => plain > 0 && plain < amount
        ? Play(layer, picture, to, plain, bonuses: new Bonus("x2", amount))
        : Play(layer, picture, to, amount);

    /// Without an amount only the picture flies.
    public static async Task Play(
        UiElement layer, string picture, UiElement to, int amount = 0, Vector2? from = null, float size = 150, params Bonus[] bonuses)
    {
        layer.LayoutNow();
        var end = to.ScreenRect.Centre;
        var start = from ?? end with { X = end.X + Math.Clamp(PlayerInput.DesignSize.X / 2 - end.X, -MostAside, MostAside) };
        var label = new Label(amount == 0 ? "" : $"+{amount}") { Style = TextStyle.Prize with { Size = size * 0.42f }, Offset = new(0, size * 0.42f) };
        var icon = new Toy(picture, size) { LocalScale = Vector3.Zero, Children = { label } };
        Feedback.Moment("pop");
        layer.Add(icon);
        icon.Position = new Vector3(start, 0);

        var flight = new Sequence(icon)
            .Append(Tween.Scale(icon, 1.4f, 0.23f, Ease.OutBackBy(3)))
            .Append(Tween.Scale(icon, 1, 0.1f, Ease.OutQuad))
            .Wait(0.1f);
        foreach (var bonus in bonuses)
            AppendBonus(flight, label, bonus, size);

        float off = flight.CurrentLength;
        var middle = (start + end) / 2 - new Vector2(0, Curve);
        await flight
            .Append(Tween.MoveAlong(icon, [new(middle, 0), new(end, 0)], FlightSeconds, Ease.InQuad))
            .Join(Tween.Scale(icon, 0.6f, FlightSeconds, Ease.Linear))
            .Insert(off + FlightSeconds / 2, Tween.Fade(label, 0, FlightSeconds / 2, Ease.InQuad))
            .Call(() =>
            {
                Feedback.Sound(SoundType.Token);
                if (to.Exists)
                    to.Add(Sparkles());
            })
            .WhileActive();
        icon.Object.Destroy();
    }

    /// Its sign flies into the amount, which leaps up.
    private static void AppendBonus(Sequence flight, Label label, Bonus bonus, float size)
    {
        var sign = new Badge(bonus.Sign) { Offset = new(size * 0.7f, -size * 0.9f), LocalScale = new Vector3(1.3f), Active = false };
        label.Add(sign);
        flight
            .Call(() => sign.Active = true)
            .Append(Tween.Slide(sign, Vector2.Zero, BonusSeconds, Ease.InBack))
            .Join(Tween.Scale(sign, 0, BonusSeconds, Ease.InCubic))
            .Call(() =>
            {
                Feedback.Sound(SoundType.Token2);
                label.Text = $"+{bonus.Amount}";
                label.Add(Sparkles());
            })
            .Append(Tween.Scale(label, 1.5f, PunchSeconds, Ease.OutQuad))
            .Append(Tween.Scale(label, 1, PunchSeconds, Ease.InQuad));
    }

    private static Emitter Sparkles() => new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(8);
}

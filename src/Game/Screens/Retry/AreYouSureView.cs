/*
 * A frame that lists what the player stands to lose, around an action button and an exit supplied
 * by the caller. The constructor lays out the fixed parts; each time the view is enabled, the
 * cards and the warning are made anew from the current stakes.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Events;

namespace Scurry.Game.Screens;

/// Shows what wins in a row have brought and giving up would take.
public sealed class AreYouSureView : PopupFrame
{
    private const int MostShown = 3;

    private readonly Row _streaks = new() { Gap = 28, Anchor = Anchor.Top, Offset = new(0, 160) };
    private readonly Label _warning = new() { Width = 680, Offset = new(0, 50) };

    public AreYouSureView(Button action, Action exit)
        : base("Are you sure?", exit)
    {
        Size = new Vector2(860, 940);
        action.Anchor = Anchor.Bottom;
        action.Offset = new Vector2(0, -64);
        Add(_streaks);
        Add(_warning);
        Add(action);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Cards and warning share this cut list, so the text never names a stake that has no card.
        Stake[] shown = [.. LiveEvents.AtStake.Take(MostShown)];
        // Without this, cards from the last showing would stay beside the new ones.
        _streaks.Clear();
        _streaks.Add(shown.Select(Card));
        _warning.Text = Warn(shown);
    }

    private static Panel Card(Stake stake) => new()
    {
        Size = new Vector2(230, 250),
        Children =
        {
            new Picture(stake.Picture) { Size = new Vector2(140), Offset = new Vector2(0, -30) },
            new Badge(stake.Count) { Size = new Vector2(72, 56), Anchor = Anchor.TopRight, Offset = new Vector2(-14, 14) },
            new Label(stake.Amount) { Style = TextStyle.Prize with { Size = 56 }, Anchor = Anchor.Bottom, Offset = new Vector2(0, -14) },
        },
    };

    /// "You will lose your Rainbow Orb, Alien Delivery, and event multipliers!"
    private static string Warn(IReadOnlyList<Stake> stakes)
    {
        // Two or more multipliers merge into one entry at the end, while a single one keeps its
        // name: an orb and two multipliers read "your orb and event multipliers".
        string[] multipliers = [.. stakes.Where(static stake => stake.IsMultiplier).Select(static stake => stake.Name)];
        string[] lost =
        [
            .. stakes.Where(static stake => !stake.IsMultiplier).Select(static stake => stake.Name),
            .. multipliers.Length > 1 ? ["event multipliers"] : multipliers,
        ];
        // No stakes leave the warning empty; from three names on, commas join all but the last.
        return lost switch
        {
            [] => "",
            [var one] => $"You will lose your {one}!",
            [var one, var two] => $"You will lose your {one} and {two}!",
            _ => $"You will lose your {string.Join(", ", lost[..^1])}, and {lost[^1]}!",
        };
    }
}

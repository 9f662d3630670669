using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Shows what wins in a row have brought and giving up would take.
public sealed class AreYouSureView : PopupFrame
{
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
        var shown = StreakAtRisk.Shown;
        _streaks.Clear();
        _streaks.Add(shown.Select(Card));
        _warning.Text = StreakAtRisk.Warn(shown);
    }

    private static Panel Card(StreakAtRisk streak) => new()
    {
        Size = new Vector2(230, 250),
        Children =
        {
            new Picture(streak.Picture) { Size = new Vector2(140), Offset = new Vector2(0, -30) },
            new Label(streak.Amount()) { Style = TextStyle.Prize with { Size = 56 }, Anchor = Anchor.Bottom, Offset = new Vector2(0, -14) },
        },
    };
}

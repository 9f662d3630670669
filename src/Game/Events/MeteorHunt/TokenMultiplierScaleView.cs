/*
 * Draws a row of token amounts with a golden sign on one of them. Show rebuilds the row and places
 * the sign at once; Slide moves it from one win count to another and relies on the tokens that
 * Show has stored. Wins serve as the index, capped at the last step: after 0 wins the sign stands
 * on the first amount.
 */
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// What wins in a row bring. The golden sign stands on what the next one will.
public sealed class TokenMultiplierScaleView : UiElement
{
    private const float SlideSeconds = 1.2f;
    private const float Step = 112;
    private const float First = 290;

    private readonly Label _sign = new() { Style = TextStyle.Outlined(50, 0xa64b00) };
    private readonly Panel _now;
    private readonly UiElement _steps = new();
    private IReadOnlyList<int> _tokens = [];

    public TokenMultiplierScaleView()
    {
        // Leaves room for five steps: 290 + 4 * 112 + 48 = 786.
        Size = new(First + 4 * Step + 48, 90);
        Add(new Label("Win streak") { Style = TextStyle.Small, Anchor = Anchor.Left });
        Add(_steps);
        Add(_now = new Panel(PanelStyle.Gold) { Size = new(112, 78), TakesTaps = false, Children = { _sign } });
    }

    public bool HasSteps => _tokens.Count > 0;

    private int Last => _tokens.Count - 1;

    public void Show(IReadOnlyList<int> tokens, int wins)
    {
        _tokens = tokens;
        _steps.Clear();
        for (int i = 0; i < tokens.Count; i++)
        {
            _steps.Add(new Panel(PanelStyle.Night with { EdgeWidth = 4 })
            {
                Size = new(92, 60),
                Anchor = Anchor.Left,
                Offset = new(First + i * Step - 46, 0),
                TakesTaps = false,
                Children = { new Label($"x{tokens[i]}") { Style = TextStyle.Outlined(36, 0x1f1560) with { Colour = 0xb9aaff } } },
            });
        }

        PutSign(Math.Min(wins, Last));
    }

    /// The player sees how it has changed since the last time.
    public void Slide(int fromWins, int toWins) =>
        Tween.Value(Math.Min(fromWins, Last), Math.Min(toWins, Last), SlideSeconds, PutSign, Ease.InOutBack, this).WhileActive();

    /// <summary>
    /// Takes fractions, as Slide passes through them. InOutBack also overshoots, so the index is
    /// clamped while the offset may swing past the ends.
    /// </summary>
    private void PutSign(float step)
    {
        if (_tokens.Count == 0)
            return;

        // The steps are measured from the left edge and the sign from the middle, hence half the
        // width: step 2 lies at 514, which makes 121.
        _now.Offset = new(First + step * Step - Width / 2, 0);
        _sign.Text = $"x{_tokens[Math.Clamp((int)MathF.Round(step), 0, Last)]}";
    }
}

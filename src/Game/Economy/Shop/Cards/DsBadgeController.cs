using Scurry.Engine;

namespace Scurry.Game.Economy;

/// What is better about a product in the web shop, in a bubble at its card.
public sealed class DsBadgeController : Panel
{
    private const float Seconds = 0.3f;

    private readonly Label _text = new() { Style = TextStyle.Outlined(34, 0xa81443), Wraps = false, Insets = new Insets(22, 4) };

    public DsBadgeController()
        : base(PanelStyle.Red with { Edge = Colour.White, EdgeWidth = 5, Depth = 5, Gloss = false })
    {
        Height = 56;
        TakesTaps = false;
        Active = false;
        Add(_text);
    }

    /// Without a text there is none.
    public void Show(string? text)
    {
        Close();
        if (string.IsNullOrEmpty(text))
            return;

        _text.Text = text;
        Active = true;
        LocalScale = default;
        Tween.Scale(this, 1, Seconds, Ease.OutBack).Unscaled();
    }

    public void Close()
    {
        Tween.StopAll(this);
        Active = false;
    }
}

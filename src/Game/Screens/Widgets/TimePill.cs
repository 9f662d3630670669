using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// How long something lasts, in few words. Without any it isn't there.
public sealed class TimePill : Panel
{
    private readonly Label _text;

    public TimePill(string text = "", float size = 32)
        : base(PanelStyle.Night with { EdgeWidth = 4, Depth = 4 })
    {
        Size = new Vector2(size * 4.7f, size * 1.5f);
        TakesTaps = false;

        // Set closely, "Lvl." reads like LvL.
        Add(_text = new Label(text) { Style = TextStyle.Counter with { Size = size, Spacing = 0.05f }, Anchor = Anchor.Stretch, Insets = new Insets(12, 0), SmallestSize = 20, Wraps = false });
        Active = text != "";
    }

    /// In the two largest units: "2d 5h", "14h 20m", "9m 30s".
    public static string Format(TimeSpan left) => (left > TimeSpan.Zero ? left : TimeSpan.Zero) switch
    {
        { Days: > 0 } time => $"{time.Days}d {time.Hours}h",
        { Hours: > 0 } time => $"{time.Hours}h {time.Minutes}m",
        var time => $"{time.Minutes}m {time.Seconds}s",
    };

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value;
            Active = value != "";
        }
    }
}

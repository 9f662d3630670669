using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// A live event at the side of the menu. Its toy is larger than the button it stands on.
///   new EventButton("scroll", ButtonStyle.Sky, Open) { Name = "Weekly Quest", TimeLeft = "2d 5h" }
public sealed class EventButton : Button
{
    private readonly TimePill _time = new(size: 30) { Anchor = Anchor.Bottom, Offset = new(0, 26) };
    private readonly FillBar _fill = new() { Size = new(140, 44), Anchor = Anchor.Bottom, Offset = new(0, 26), Active = false };
    private readonly Badge _badge = new() { Anchor = Anchor.TopRight, Offset = new(18, -22) };
    private readonly Toy _lock = new("lock", 64) { Anchor = Anchor.TopRight, Offset = new(14, -18), Active = false };
    private readonly ButtonStyle _usual;
    private readonly Action? _open;
    private int _unlockLevel;

    public EventButton(string picture, ButtonStyle style, Action? open = null)
    {
        _open = open;
        _usual = style;
        Size = new Vector2(140, 132);
        Radius = 44;
        Style = style;
        Add(new Toy(picture, 132) { Offset = new(0, -24) });
        Add(_time);
        Add(_fill);
        Add(_badge);
        Add(_lock);
    }

    /// Whatever the time says.
    public override string ReadableText => Name;

    public string TimeLeft
    {
        get => _time.Text;
        set => _time.Text = value;
    }

    /// How near the next reward is, from 0 to 1. It stands there instead of the time.
    public float Fill
    {
        set
        {
            _fill.Fill = value;
            (_fill.Active, _time.Active) = (true, false);
        }
    }

    /// How many rewards wait there.
    public string Waiting
    {
        get => _badge.Text;
        set => _badge.Text = value;
    }

    /// The player sees the event, but may take part only from this level on. 0: it is open.
    public int UnlockLevel
    {
        get => _unlockLevel;
        set
        {
            _unlockLevel = value;
            _lock.Active = value > 0;
            Style = value > 0 ? ButtonStyle.Grey : _usual;
            (_fill.Active, _time.Active) = (false, true);
            if (value > 0)
                (TimeLeft, Waiting) = ($"Lvl. {value}", "");
        }
    }

    protected override void OnTapped()
    {
        if (UnlockLevel > 0)
        {
            Feedback.Sound(SoundType.WrongMove);
            FloatingTextService.Show($"Unlock at Lvl. {UnlockLevel}", this).Forget();
        }
        else
        {
            _open?.Invoke();
        }

        base.OnTapped();
    }
}

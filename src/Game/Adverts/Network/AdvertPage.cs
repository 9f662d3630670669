/*
 * Draws a full-screen advert with a countdown and tells its owner through three callbacks when it
 * is tapped, watched or closed. The constructor builds the whole picture and fixes the end time;
 * OnFrame then counts down, swaps the clock for the close button and calls Watched. The page
 * doesn't remove itself: whoever set Closed has to do that. All its timing is unscaled, so it
 * doesn't depend on the speed of the game.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Adverts;

/// An advert that fills the screen. It can be closed when it has been seen long enough.
public sealed class AdvertPage : UiElement
{
    public const int AboveEverything = 1000;

    private const string FinePrint = "A pretend advert: nobody pays for it, and nothing is sold.";

    /// <summary>
    /// Five colours make five people, and BuildPerson takes place 2 as the middle. Another number
    /// of them would stand off centre.
    /// </summary>
    private static readonly ColorType[] _crowd = [ColorType.Red, ColorType.Yellow, ColorType.Blue, ColorType.Green, ColorType.Pink];

    /// <summary>
    /// Sky and meadow are kept because FillWindow fits both to the window again and again.
    /// </summary>
    private readonly Panel _sky;
    private readonly UiElement _meadow;
    private readonly Toy[] _people;
    private readonly Toy _picture;
    private readonly Label _countdown = new() { Style = TextStyle.Counter, Anchor = Anchor.Stretch, Insets = new(30, 4) };
    private readonly Panel _clock;
    private readonly CloseButton _close;
    private readonly bool _isRewarded;
    /// <summary>
    /// A moment on the unscaled clock, not a length of time.
    /// </summary>
    private readonly double _end;

    public AdvertPage(AdvertPoster poster, float seconds, bool isRewarded)
    {
        (_isRewarded, _end) = (isRewarded, Time.UnscaledNow + seconds);
        _people = [.. _crowd.Select(BuildPerson)];
        TakesTaps = true;
        Add(new Shade { Colour = Colour.Lerp(poster.Sky, 0x2c0f70, 0.5f) });
        Add(_sky = new Panel(new PanelStyle(poster.Sky, poster.Ground, poster.Ground) { EdgeWidth = 0, Depth = 0, Gloss = false, Radius = 0 }) { Anchor = Anchor.Stretch });
        Add(new Label(poster.Title) { Style = TextStyle.Outlined(120, 0x3a2098), Width = 980, Wraps = false, SmallestSize = 60, Anchor = Anchor.Top, Offset = new(0, 250) });
        Add(new Label(poster.Words) { Style = TextStyle.Title, Width = 940, Anchor = Anchor.Top, Offset = new(0, 420) });
        Add(_meadow = new UiElement { Anchor = Anchor.Stretch, Clips = true, Children = { new Disc(Lawn(poster.Ground)) { Size = new(2600), Anchor = Anchor.Top, Offset = new(0, 1150) } } });
        Add(_picture = new Toy(poster.Picture, 520) { Offset = new(0, -90) });
        foreach (var person in _people)
            Add(person);

        // Unscaled like the countdown, so the crowd goes on hopping while game time stands still.
        Add(new Animator(Cheer()) { IsUnscaled = true });

        // The callback is looked up at the tap. Init properties are set after the constructor has
        // run, so handing over Clicked itself would hand over null.
        Add(new Button(poster.Button, () => Clicked?.Invoke()) { Style = ButtonStyle.Gold, Size = new(560, 150), Anchor = Anchor.Bottom, Offset = new(0, -210) });
        Add(new Label(FinePrint) { Style = TextStyle.Small, Width = 1000, Anchor = Anchor.Bottom, Offset = new(0, -70) });
        Add(new Panel(PanelStyle.Night) { Size = new(210, 76), Anchor = Anchor.TopLeft, Offset = new(40, 50), Children = { new Label("Advert") { Style = TextStyle.Small, Anchor = Anchor.Centre } } });
        // Wider for a rewarded advert, whose clock holds "Reward in 5" and not just "5".
        Add(_clock = new Panel(PanelStyle.Night) { Size = new(isRewarded ? 330 : 110, 76), Anchor = Anchor.TopRight, Offset = new(-40, 50), Children = { _countdown } });
        // Starts inactive, and OnFrame takes its being active as the sign that the countdown is
        // over.
        Add(_close = new CloseButton(() => Closed?.Invoke()) { Anchor = Anchor.TopRight, Offset = new(-40, 36), Active = false });
        FillWindow();
    }

    public Action? Clicked { get; init; }

    /// Seen long enough.
    public Action? Watched { get; init; }

    public Action? Closed { get; init; }

    protected override Anchor DefaultAnchor => Anchor.Stretch;

    protected override void OnEnabled() => Get<Animator>()!.Play("cheer").Forget();

    private static Colour Lawn(Colour ground) => Colour.Lerp(ground, Colour.White, 0.35f);

    protected override void OnFrame()
    {
        // Comes before the return below, so the page still follows the window's size once it can
        // be closed.
        FillWindow();
        if (_close.Active)
            return;

        double left = _end - Time.UnscaledNow;
        // Rounded up: 4.2 seconds left reads 5, and 0.3 still reads 1, so the clock doesn't show 0
        // while the player has to wait.
        string seconds = Math.Ceiling(left).ToString(CultureInfo.InvariantCulture);
        _countdown.Text = _isRewarded ? $"Reward in {seconds}" : seconds;
        if (left > 0)
            return;

        _clock.Active = false;
        _close.Active = true;
        // Called once, because the active close button ends later frames early. That also means
        // Watched comes before Closed can.
        Watched?.Invoke();
    }

    /// A little over its edge, where rounding would leave a column bare. Its size may change while the advert is open.
    private void FillWindow() => _sky.Insets = _meadow.Insets = new Insets(Platform.Current.Window.X - 4, 0);

    /// <summary>
    /// Places 0 to 4 stand at -390, -195, 0, 195 and 390 across. The outer ones are 90 lower than
    /// the middle one, which makes a shallow arc.
    /// </summary>
    private static Toy BuildPerson(ColorType colour, int place) => new("person-jump", 270)
    {
        Colour = Palette.Of(colour),
        Offset = new((place - 2) * 195, 350 + 45 * Math.Abs(place - 2)),
    };

    /// They hop one after the other, as people do.
    private Motion Cheer()
    {
        const float lap = 1.8f;
        // The picture ends a lap at the angle where it began, so the loop has no jump.
        var motion = new Motion("cheer", lap, loops: true).Turn(_picture, (0, -4), (lap / 2, 4), (lap, -4));
        for (int i = 0; i < _people.Length; i++)
        {
            // Each person starts 0.13 seconds after the one before. The fifth starts at 0.52 and
            // is done at 1.22, well within the lap of 1.8; a tenth would end at 1.87 and be cut
            // off.
            float at = 0.13f * i;
            motion
                .MoveY(_people[i], (at + 0.12f, 0), (at + 0.32f, -90), (at + 0.52f, 0))
                .Squash(_people[i], (at, 1), (at + 0.12f, 1.14f), (at + 0.32f, 0.92f), (at + 0.54f, 1.12f), (at + 0.7f, 1));
        }

        return motion;
    }
}

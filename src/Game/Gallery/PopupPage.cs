/*
 * Offers three buttons that each open a sample popup on a canvas of its own above the gallery.
 * Win, Hearts and Friend build the frames, Show puts one on the screen, and Close takes it away
 * through Leave, which waits for the closing motion. The field _popup links them and holds the
 * popup that Close would act on.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class PopupPage : GalleryPage
{
    /// <summary>
    /// Null before the first popup and again from the moment one begins to close.
    /// </summary>
    private Canvas? _popup;

    public override string Title => "Popups";

    /// <summary>
    /// The frames are built inside the lambdas, at each tap, because a closed frame is destroyed
    /// along with its canvas.
    /// </summary>
    protected override void Build() => Add(new Column
    {
        Anchor = Anchor.Stretch,
        Gap = 60,
        Children =
        {
            new Button("Win a level", () => Show(Win())) { Size = new Vector2(620, 150) },
            new Button("Lose a heart", () => Show(Hearts())) { Size = new Vector2(620, 150), Style = ButtonStyle.Red },
            new Button("Meet a friend", () => Show(Friend())) { Size = new Vector2(620, 150), Style = ButtonStyle.Violet },
        },
    });

    private void Show(PopupFrame frame)
    {
        // A popup still open goes at once, without its closing motion.
        _popup?.Object.Destroy();
        _popup = new Canvas(100) { new Shade(), frame };
        // The canvas hangs two levels above this page and so outlives it by itself; the line below
        // makes it go with the page. The page must have a parent by the time a button is tapped.
        _popup.Object.Parent = Object.Parent!.Parent;
        Destroyed += _popup.Object.Destroy;
    }

    private void Close()
    {
        if (_popup is not { } popup)
            return;

        // Cleared before the motion starts, so a second tap on a closing popup returns early and a
        // new popup leaves the old one to finish.
        _popup = null;
        Leave(popup).Forget();
    }

    private static async Task Leave(Canvas popup)
    {
        // The fade runs beside PopOut and is not awaited; the canvas is destroyed when PopOut
        // ends.
        _ = Tween.Fade(popup, 0, 0.16f);
        await popup.Object.InChildren<PopupFrame>()!.PopOut();
        popup.Object.Destroy();
    }

    /// <summary>
    /// Unlike the other two, this frame is given no Close of its own, so "Continue" is what closes
    /// it.
    /// </summary>
    private PopupFrame Win() => new("Level Complete!")
    {
        new Label("Reward") { Style = TextStyle.Title, Anchor = Anchor.Top, Offset = new Vector2(0, 150) },
        new Panel
        {
            Size = new Vector2(700, 430),
            Offset = new Vector2(0, 10),
            Children =
            {
                new Picture("star") { Size = new Vector2(240), Offset = new Vector2(0, -56) },
                new Row
                {
                    Anchor = Anchor.Bottom,
                    Offset = new Vector2(0, -24),
                    Children = { new Picture("coin") { Size = new Vector2(100) }, new Label("+50") { Style = TextStyle.Prize } },
                },
            },
        },
        new Button("Continue", Close) { Size = new Vector2(520, 150), Anchor = Anchor.Bottom, Offset = new Vector2(0, -48) },
    };

    private PopupFrame Hearts() => new("Out of hearts", Close)
    {
        new Picture("heart-broken") { Size = new Vector2(320), Anchor = Anchor.Top, Offset = new Vector2(0, 150) },
        new Label("The next heart comes in <color=#ffe14a>24:59</color>. Or would you rather play on at once?")
        {
            Width = 640,
            Offset = new Vector2(0, 120),
        },
        new Button("Refill", Close) { Size = new Vector2(520, 150), Anchor = Anchor.Bottom, Offset = new Vector2(0, -56) },
    };

    private PopupFrame Friend() => new("New friend", Close)
    {
        new Picture("avatar-fox") { Size = new Vector2(300), Anchor = Anchor.Top, Offset = new Vector2(0, 140) },
        new Panel(PanelStyle.Card)
        {
            Size = new Vector2(660, 170),
            Offset = new Vector2(0, 90),
            Children = { new Label("Shall we run together?") { Style = TextStyle.Dark, Anchor = Anchor.Stretch, Insets = 24 } },
        },
        new Row
        {
            Anchor = Anchor.Bottom,
            Offset = new Vector2(0, -64),
            Gap = 36,
            Children =
            {
                new Button("Later", Close) { Size = new Vector2(300, 140), Style = ButtonStyle.Grey },
                new Button("Yes!", Close) { Size = new Vector2(300, 140) },
            },
        },
    };
}

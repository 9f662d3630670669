/*
 * Keeps one gallery page open at a time and swaps it for its neighbour. Arrow buttons and keys
 * both end in Turn, which destroys the old page, makes the new one from _pages and sets the title.
 * The canvas with title and arrows is made once in OnCreated and stays through every turn.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// Shows everything the engine can do, page by page: the arrows, or the keys for left and right, turn them.
public sealed class Gallery : Component
{
    /// <summary>
    /// Holds functions and not pages, so each visit builds a fresh page and nothing is made before
    /// it is needed. Pages derived from KindPage are found by type and need a constructor without
    /// parameters.
    /// </summary>
    private static readonly Func<GalleryPage>[] _pages =
    [
        static () => new BoardPage(),
        static () => new BoardMovesPage(),
        static () => new BoardDimmerPage(),
        static () => new PartsPage(),
        .. Kinds.ClassesOf(typeof(KindPage)).Select(static page => (Func<GalleryPage>)(() => (KindPage)Activator.CreateInstance(page)!)),
        static () => new WidgetPage(),
        static () => new EventPartsPage(),
        static () => new ButtonPage(),
        static () => new ControlPage(),
        static () => new ListPage(),
        static () => new SwipePage(),
        static () => new PopupPage(),
        static () => new EffectPage(),
        static () => new RewardPage(),
        static () => new TitlePage(),
        static () => new MotionPage(),
        static () => new EasePage(),
    ];

    private readonly Label _title = new() { Style = TextStyle.Outlined(56, 0xa64b00), Anchor = Anchor.Stretch, Insets = new Insets(30, 8), SmallestSize = 30 };
    private Canvas _screen = null!;
    private GalleryPage? _page;
    private int _number;

    public static void Build(SceneObject scene) => scene.Add(new Gallery());

    public void Turn(int by)
    {
        // Adding the length keeps the sum from going below zero: one step back from page 0 gives
        // the last page. This holds for steps back of up to one full round.
        _number = (_number + by + _pages.Length) % _pages.Length;
        _page?.Object.Destroy();
        _page = _pages[_number]();
        _page.Insets = new Insets(40, 190, 40, 40);
        _screen.Add(_page);
        // The page was added last, and would otherwise lie over the title and the arrows.
        _page.SendToBack();
        _page.Open(Object);
        _title.Text = _page.Title;
    }

    protected override void OnCreated()
    {
        _screen = new Canvas(50)
        {
            new Panel(PanelStyle.Gold) { Anchor = Anchor.Top, Offset = new Vector2(0, 44), Size = new Vector2(560, 104), Children = { _title } },
            Arrow("Previous", "←", -1, Anchor.TopLeft),
            Arrow("Next", "→", 1, Anchor.TopRight),
        };
        Attach(_screen);
        // The canvas must exist by now. A turn by zero opens the first page without moving on.
        Turn(0);
        Platform.Current.Input.KeyPressed += OnKey;
    }

    /// <summary>
    /// The input outlives this component. Without this, its event would keep the gallery alive and
    /// go on turning pages after its end.
    /// </summary>
    protected override void OnDestroyed() => Platform.Current.Input.KeyPressed -= OnKey;

    private Button Arrow(string name, string sign, int by, Anchor anchor) => new(() => Turn(by))
    {
        Style = ButtonStyle.Blue,
        Radius = 34,
        Anchor = anchor,
        Offset = new Vector2(by * -40, 40),
        Size = new Vector2(112),
        Children = { new Label(sign) { ReadAs = name, Style = TextStyle.Outlined(72, ButtonStyle.Blue.Outline) } },
    };

    private void OnKey(KeyPress key)
    {
        if (key.Key is "Left" or "Right")
            Turn(key.Key == "Left" ? -1 : 1);
    }
}

/*
 * Builds the developer's panel from DebugOption.All: a searchable list of categories that unfold
 * into rows and buttons, with the level list on top and a line of news below. Install creates the
 * one panel with its lock and listens for keys; the lock must be open before F1 or F2 does more
 * than ask for it. Each enabling places the panel and rebuilds the list, so it shows the values of
 * that moment. Every change and press runs through Act, which catches exceptions and reports the
 * outcome.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Shows developers everything in DebugOptions. F1 opens and closes it, F2 the list of levels. It stands beside the game
/// where the window is wide enough, and over it elsewhere.
public sealed class DebugPanel : UiElement
{
    /// The number of the level file stays in sight above it.
    internal static readonly Insets Margins = new(12, 56, 12, 16);

    private const int AboveEverything = 5500;
    /// <summary>
    /// In the game's design units, like the widths below: less free space than this beside the game
    /// and the panel covers it instead.
    /// </summary>
    private const float NarrowestBeside = 700;
    private const float WidestBeside = 1080;
    private const float FoldHeight = 72;

    private static readonly ButtonStyle _folded = ButtonStyle.Violet with { Face = PanelStyle.Violet with { Gloss = false, EdgeWidth = 4, Depth = 5 } };
    private static readonly ButtonStyle _open = ButtonStyle.Gold with { Face = PanelStyle.Gold with { Gloss = false, EdgeWidth = 4, Depth = 5 } };

    private readonly Column _list = new() { Gap = 10, FillsAcross = true, Align = Anchor.Top, Padding = new Insets(6, 6, 6, 40) };
    private readonly ScrollView _scroll;
    private readonly TextField _search = new("Search") { Anchor = Anchor.StretchTop, Insets = new Insets(30, 0, 370, 0), Offset = new(0, 28), Height = 96 };
    private readonly Label _news = new("F1 closes the panel, F2 opens all levels") { Style = TextStyle.Small with { Size = 32 }, Anchor = Anchor.StretchBottom, Insets = new Insets(40, 0, 40, 16), Height = 90, SmallestSize = 20, Align = Anchor.Left, HasTags = false };
    private readonly AdminUIPanel _levels = new();
    private readonly PanelLock _lock;
    private bool _isBeside;
    /// <summary>
    /// The one category that stands open, or null. Fold relies on there being no more than one when
    /// it works out where to scroll.
    /// </summary>
    private string? _unfolded;

    private DebugPanel()
    {
        // The lock gets a callback that activates the panel, so the first opening comes from there
        // and not from OnKey.
        _lock = new PanelLock(ServiceLocator.DataManager.JsonController.AdminPanel.AdminPanelPassword, () => Active = true) { Active = false };
        // One button for each unique level and each loop level: 100 and 50 give 150.
        _levels.Initialize(JsonController.RemoteLevelConfig.UniqueLevels.Count + JsonController.RemoteLevelConfig.LoopLevels.Count);
        Anchor = Anchor.TopLeft;
        Active = false;
        _search.Changed += _ =>
        {
            // A new search changes the length of the list, so it starts again from the top. The
            // field _scroll is assigned further down, before anyone can type.
            ShowOptions();
            _scroll!.ScrollPosition = Vector2.Zero;
        };
        Add(new Panel(PanelStyle.Frame with { Radius = 50 })
        {
            Anchor = Anchor.Stretch,
            Insets = Margins,
            Children =
            {
                (_scroll = new ScrollView { Content = _list, Anchor = Anchor.Stretch, Insets = new Insets(24, 150, 24, 116) }),
                _search,
                new Button("Levels", _levels.OpenAdminPanel) { Size = new(210, 96), Radius = 36, Style = ButtonStyle.Gold, Anchor = Anchor.TopRight, Offset = new(-146, 28) },
                new CloseButton(Close) { Size = new(96), Anchor = Anchor.TopRight, Offset = new(-30, 28) },
                _news,
            },
        });
        Add(_levels);
    }

    /// Only for those to whom a flag of the program or a remote value has opened the options.
    public static void Install()
    {
        var panel = new DebugPanel();
        // The lock stands next to the panel and not inside it, since it has to be seen while the
        // panel is inactive.
        new Canvas(AboveEverything) { panel, panel._lock }.Object.Parent = GameLoop.Current.Scenes.Kept;
        // Subscribed to the input itself, so that the keys also work while the panel is hidden.
        Platform.Current.Input.KeyPressed += panel.OnKey;
    }

    /// The developer wants to see what the game does now.
    internal void StepAside()
    {
        if (!_isBeside)
            Close();
    }

    protected override void OnEnabled()
    {
        Place();
        ShowOptions();
    }

    /// <summary>
    /// Checked each frame because the window can change its size while the panel is open.
    /// </summary>
    protected override void OnFrame() => Place();

    private void OnKey(KeyPress key)
    {
        if (key.Key is not ("F1" or "F2"))
            return;

        if (!_lock.IsOpen)
        {
            _lock.Ask();
            return;
        }

        // F1 switches the panel on and off. F2 always leaves it on and toggles the level list, so
        // a second F2 closes only the list.
        Active = key.Key == "F2" || !Active;
        if (key.Key == "F2")
            _levels.OpenAdminPanel();
    }

    private void Close() => Active = false;

    private void Place()
    {
        // The window's left edge lies at a negative X when there is room left of the game. At -800
        // the panel is 800 wide and sits at -800; at -1500 it stops at 1080; at -300 it takes the
        // design width and covers the game.
        float side = -Platform.Current.Window.X;
        _isBeside = side >= NarrowestBeside;
        float width = _isBeside ? MathF.Min(side, WidestBeside) : PlayerInput.DesignSize.X;
        Size = new Vector2(width, PlayerInput.DesignSize.Y);
        Offset = new Vector2(_isBeside ? -width : 0, 0);
    }

    /// Folded by category; whoever searches sees what is found at once.
    private void ShowOptions()
    {
        _list.Clear();
        string words = _search.Text.Trim();
        foreach (var category in DebugOption.All.Where(option => option.Matches(words)).GroupBy(static option => option.Category))
        {
            // A search opens every category that has a match and leaves _unfolded alone, so
            // clearing the field brings the earlier folding back.
            bool isOpen = words != "" || _unfolded == category.Key;
            _list.Add(new Button(category.Key, () => Fold(category.Key))
            {
                Height = FoldHeight,
                Radius = 26,
                Style = isOpen ? _open : _folded,
            });
            if (isOpen)
                _list.Add(category.Select(BuildRow));
        }
    }

    private void Fold(string category)
    {
        _unfolded = _unfolded == category ? null : category;
        ShowOptions();
        // The rows have just been replaced, so the layout has to run before Range is read, or the
        // limit would be that of the old list.
        _scroll.LayoutNow();
        int above = DebugOption.All.Select(static option => option.Category).Distinct().TakeWhile(other => other != _unfolded).Count();
        // Everything above the opened category is folded, so each takes its height and a gap: the
        // third one starts at 2 * (72 + 10) = 164. The range caps this near the end of the list.
        _scroll.ScrollPosition = new Vector2(0, MathF.Min(_scroll.Range.Y, above * (FoldHeight + _list.Gap)));
    }

    /// <summary>
    /// A property becomes a row with its value, a method a button. Both get Act, so a setter that
    /// throws is handled like a failing press.
    /// </summary>
    private UiElement BuildRow(DebugOption option) => option.ValueType != null
        ? new OptionRow(option, Act) { Name = option.Name }
        : new Button(option.Label, () => Act(option.Press)) { Name = option.Name, Height = 96, Radius = 30, Style = ButtonStyle.Blue };

    /// Shows what was logged last meanwhile: that says best what has happened.
    private void Act(Action action)
    {
        // Stays if the action logs nothing. Otherwise the last line wins, and only lines written
        // before the action returns count, not those of a task it leaves running.
        string news = "Done";
        Log.Written += Note;
        try
        {
            action();
        }
        catch (Exception e)
        {
            // Logged before the finally block unsubscribes Note, so the error itself can become
            // the news.
            Log.Error(e, "Developer's panel");
        }
        finally
        {
            Log.Written -= Note;
        }

        _news.Text = news;

        void Note(LogLine line)
        {
            // Services say a lot about themselves.
            if (!line.Text.StartsWith('<'))
                news = line.Text;
        }
    }
}

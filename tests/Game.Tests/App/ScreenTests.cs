/*
 * Drives a UIManager inside a running test game, with small screens registered under names in the
 * constructor. Page and Note write a line into one shared list whenever they are shown or hidden,
 * so a test compares that list to check order as well as outcome. The texts of the Word data tell
 * apart two screens of the same kind. Where the number of screens made matters, the tests count
 * them in the scenes, with or without the inactive ones.
 */
using Scurry.Game.App;

namespace Scurry.Game.Tests.App;

public sealed class ScreenTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly UIManager _screens = new();
    /// <summary>
    /// Shared by the test and the screens the factories make, so the order holds across different
    /// screens.
    /// </summary>
    private readonly List<string> _happened = [];

    public ScreenTests()
    {
        _screens.Initialize(_game.Loop.Scenes.Active.Add<GameInstaller>(), static () => { });
        _screens.Register("Page", () => new Page(_happened));
        _screens.Register("Other Page", () => new Page(_happened));
        _screens.Register("Note", () => new Note(_happened));
        // This one calls Hide for its own name from inside OnShown, while Show is still at work.
        _screens.Register("Hasty Note", () => new Note(_happened) { WhileShowing = () => _screens.Hide("Hasty Note") });
        _screens.Register("Top", static () => new Top());
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachShowIsOneMoreScreenAndTheNewestHidesFirst()
    {
        _screens.Show("Note", new Word("one"));
        _screens.Show("Note", new Word("two"));
        // Two screens bear this name. Hide takes the newest, so "two" goes first and the name
        // stays active until "one" is hidden as well.
        _screens.Hide("Note");

        Assert.True(_screens.IsActive("Note"));
        _screens.Hide("Note");

        Assert.False(_screens.IsActive("Note"));
        Assert.Equal(["show one", "show two", "hide two", "hide one"], _happened);
    }

    [Fact]
    public void HiddenScreensAreShownAgainInsteadOfMadeAnew()
    {
        for (int i = 0; i < 3; i++)
        {
            _screens.Show("Note");
            _screens.Hide("Note");
        }

        // Hidden screens are counted too: three rounds of show and hide leave one Note, so the
        // later rounds reused it.
        Assert.Single(_game.Loop.Scenes.All<Note>(inactiveToo: true));
    }

    [Fact]
    public void SwitchReplacesItsOwnLayerOnly()
    {
        _screens.Show("Page", new Word("old"));
        _screens.Show("Top");
        _screens.Switch("Other Page", new Word("new"));
        // Switching to the screen that is already open does nothing: the list has neither "hide
        // new" nor "show dropped".
        _screens.Switch("Other Page", new Word("dropped"));

        Assert.False(_screens.IsActive("Page"));
        Assert.True(_screens.IsActive("Other Page"));
        Assert.True(_screens.IsActive("Top"));
        Assert.Equal(["show old", "hide old", "show new"], _happened);
    }

    [Fact]
    public void QueuedScreensOpenOneByOneWhileTheLastOneCloses()
    {
        _screens.AddQueue("Note", new Word("first"));
        _screens.AddQueue("Note", new Word("second"));
        _screens.AddQueue("Page", new Word("third"));
        // The first entry finds nothing open and shows at once; the other two wait for a Hide
        // each.
        Assert.Equal(["show first"], _happened);

        _screens.Hide("Note");

        // The second note opened before the first was put away, so it had to be another one.
        Assert.Equal(2, _game.Loop.Scenes.All<Note>(inactiveToo: true).Count());
        Assert.Single(_game.Loop.Scenes.All<Note>());
        Assert.False(_screens.IsActive("Page"));

        _screens.Hide("Note");
        Assert.True(_screens.IsActive("Page"));
        Assert.Equal(["show first", "hide first", "show second", "hide second", "show third"], _happened);
    }

    [Fact]
    public void HidingEverythingForgetsTheQueue()
    {
        _screens.Show("Note", new Word("a"));
        _screens.Show("Page", new Word("b"));
        _screens.AddQueue("Top");
        _screens.HideAll();

        Assert.False(_screens.IsActive("Note") || _screens.IsActive("Page") || _screens.IsActive("Top"));
        Assert.False(_screens.IsBusy(BaseUITypes.Popup));
        // Closing a popup is what lets the next queued screen open. One more show and hide would
        // therefore bring up Top if HideAll had left it in the queue.
        _screens.Show("Note", new Word("c"));
        _screens.Hide("Note");
        Assert.False(_screens.IsActive("Top"));
    }

    [Fact]
    public void AScreenMayCloseItselfWhileItOpens()
    {
        _screens.Show("Hasty Note", new Word("now"));

        Assert.False(_screens.IsActive("Hasty Note"));
        Assert.Empty(_game.Loop.Scenes.All<Note>());
        Assert.Equal(["show now", "hide now"], _happened);
        // The note that closed while opening must still have been put away for reuse: showing it
        // again makes no second one.
        _screens.Show("Hasty Note", new Word("again"));
        Assert.Single(_game.Loop.Scenes.All<Note>(inactiveToo: true));
    }

    /// Both ways of hiding; whoever hears of it hides the same screen again and opens another.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverHearsOfAHiddenScreenMayHideAndShow(bool everything)
    {
        _screens.Show("Note", new Word("a"));
        // The handler runs in the middle of hiding, so the inner Hide meets a screen that is
        // already on its way out.
        _game.Loop.Scenes.First<Note>()!.Hidden += () =>
        {
            _screens.Hide("Note");
            _screens.Show("Page", new Word("b"));
        };
        if (everything)
            _screens.HideAll();
        else
            _screens.Hide("Note");

        Assert.True(_screens.IsActive("Page"));
        // Had the note been put away twice, both shows would get the same one and the count would
        // be 1 instead of 2.
        _screens.Show("Note");
        _screens.Show("Note");
        Assert.Equal(2, _game.Loop.Scenes.All<Note>().Count());
    }

    [Fact]
    public void AnUnknownScreenChangesNothing()
    {
        _game.ExpectError("UI with type Nowhere not found");
        _screens.Show("Page", new Word("stays"));
        _screens.Show("Nowhere");
        // The unknown name has to be noticed before the open Page is closed, or the player would
        // be left with no screen.
        _screens.Switch("Nowhere");

        Assert.True(_screens.IsActive("Page"));
    }

    [Theory]
    [InlineData("Faulty Show")]
    [InlineData("Faulty Hide")]
    public void AFaultyScreenCanBeClosed(string name)
    {
        _game.ExpectError(name);
        var faulty = new Note(_happened);
        // The factory stores the screen it makes in the captured variable, so Close below reaches
        // the one that is shown.
        _screens.Register(name, () => faulty = new Note(_happened) { WhileShowing = Fail("Faulty Show"), WhileHiding = Fail("Faulty Hide") });
        _screens.Show(name);
        faulty.Close();
        // The second Close finds the screen gone already and must do no harm, even after the first
        // one met an exception.
        faulty.Close();

        Assert.False(_screens.IsActive(name));
        Assert.Empty(_game.Loop.Scenes.All<Note>());

        // Gives a throwing action only where the name matches, so each case fails in one place and
        // behaves in the other.
        Action? Fail(string where) => where == name ? static () => throw new InvalidOperationException("On purpose") : null;
    }

    [Fact]
    public void AScreenClosesItselfAndNoneOfItsKind()
    {
        _screens.Show("Note", new Word("first"));
        var first = _game.Loop.Scenes.First<Note>()!;
        _screens.Show("Note", new Word("second"));
        // Close is meant for this very screen, though a newer one bears the same name; Hide by
        // name would have taken the second.
        first.Close();

        Assert.Equal(["show first", "show second", "hide first"], _happened);
        Assert.True(_screens.IsActive("Note"));
    }

    private sealed record Word(string Text) : IBaseUIData;

    private sealed class Page(List<string> happened) : PanelBase<Word>(new(""))
    {
        protected override void OnShown()
        {
            happened.Add($"show {Data.Text}");
            base.OnShown();
        }

        public override void Hide()
        {
            // Written before the base class acts, so whatever base.Hide sets off, such as the next
            // queued screen, comes later in the list.
            happened.Add($"hide {Data.Text}");
            base.Hide();
        }
    }

    private sealed class Note(List<string> happened) : PopupBase<Word>(new(""))
    {
        public Action? WhileShowing { get; init; }

        public Action? WhileHiding { get; init; }

        protected override void OnShown()
        {
            happened.Add($"show {Data.Text}");
            // Runs before base.OnShown, so a Hide or an exception from here strikes a screen that
            // is only half shown.
            WhileShowing?.Invoke();
            base.OnShown();
        }

        public override void Hide()
        {
            happened.Add($"hide {Data.Text}");
            // An exception here skips base.Hide, and the manager still has to get the screen
            // closed.
            WhileHiding?.Invoke();
            base.Hide();
        }
    }

    private sealed class Top : OverlayBase;
}

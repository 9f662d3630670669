using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The page of a live event: its name on a ribbon, how long it still lasts, and the little world behind it. Show it
/// over the menu, and the cross leads back there.
public abstract class EventPage(string title) : OverlayBase
{
    private readonly Ribbon _ribbon = new(title) { Anchor = Anchor.Top, Offset = new(0, 50), Size = new(820, 150) };
    private readonly TimePill _time = new(size: 42) { Anchor = Anchor.TopRight, Offset = new(-48, 222) };

    private CloseButton _cross = null!;

    protected string Title
    {
        set => _ribbon.Title.Text = value;
    }

    protected string TimeLeft
    {
        set => _time.Text = value;
    }

    /// Off while something on the page has a cross of its own: tours leave every cross bright.
    protected bool HasCross
    {
        set => _cross.Active = value;
    }

    protected sealed override UiElement Build() => new UiElement
    {
        new UiElement { TakesTaps = true },
        BuildPage(),
        _ribbon,
        _time,
        (_cross = new CloseButton(Leave) { Anchor = Anchor.TopRight, Offset = new(-30, 30) }),
    };

    protected abstract UiElement BuildPage();

    protected abstract Stage BuildStage();

    /// The player has pressed the cross.
    protected virtual void Leave() => Close();

    /// Something that lay over it has gone.
    protected virtual void OnReturned()
    {
    }

    protected override void OnShown()
    {
        new PageWorld(this, BuildStage(), OnReturned).Open();
        base.OnShown();
    }
}

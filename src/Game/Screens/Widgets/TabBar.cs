using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Leads to the pages of the menu, at the foot of the screen. The tab of the shown page is raised, and its toy with it:
///   new TabBar(("money-bag", "Shop"), ("house", "Home")) { Shown = 1 }
public sealed class TabBar : Panel
{
    private const float BarHeight = 190;
    private const float TabsWidth = 1100;

    /// Its round corners are seen in wide windows only.
    private const float Overhang = 60;

    /// Out of sight, unless an advert at the foot of the screen lifts the bar.
    private const float Below = 150;

    private readonly Tab[] _tabs;

    public TabBar(params (string Picture, string Name)[] pages)
        : base(PanelStyle.Night with { EdgeWidth = 6, Depth = 0, Radius = Overhang })
    {
        Anchor = Anchor.StretchBottom;
        Height = BarHeight + Below;
        Insets = new Insets(-Overhang, 0);
        Offset = new Vector2(0, 20 + Below);
        _tabs = [.. pages.Select((page, index) => new Tab(page.Picture, page.Name, () => Choose(index)) { Name = page.Name, Offset = new Vector2((index + 0.5f - pages.Length / 2f) * TabsWidth / pages.Length, BarHeight / 2 - 14) })];
        Add(_tabs);
    }

    /// The player wants to see another page.
    public event Action<int>? Chosen;

    /// Counted from the left.
    public int Shown
    {
        get => Array.FindIndex(_tabs, static tab => tab.IsRaised);
        set
        {
            for (int i = 0; i < _tabs.Length; i++)
                _tabs[i].IsRaised = i == value;
        }
    }

    private void Choose(int page)
    {
        if (page == Shown)
            return;

        Shown = page;
        Chosen?.Invoke(page);
    }

    private sealed class Tab : Button
    {
        private const float RaiseSeconds = 0.25f;

        private readonly Panel _card = new(PanelStyle.Frame with { EdgeWidth = 6, Depth = 0, Radius = 50 }) { Anchor = Anchor.Stretch, Insets = new Insets(0, -44, 0, -80 - Below), TakesTaps = false, Active = false };
        private readonly Toy _toy;
        private readonly Label _name;

        public Tab(string picture, string name, Action choose)
            : base(choose)
        {
            Style = ButtonStyle.Bare;
            Size = new Vector2(320, BarHeight);
            Anchor = Anchor.At(0.5f, 0);
            Pivot = new Vector2(0.5f);
            Add(_card);
            Add(_toy = new Toy(picture, 144) { Offset = new(0, -24), LocalScale = new Vector3(0.72f) });
            Add(_name = new Label(name) { Offset = new(0, 54), Style = TextStyle.Outlined(36, 0x271b70) with { Colour = 0xcfc6ff } });
        }

        public bool IsRaised
        {
            get => _card.Active;
            set
            {
                if (value == IsRaised)
                    return;

                _card.Active = value;
                _name.Style = value ? TextStyle.Outlined(46, 0x3a2098) : TextStyle.Outlined(36, 0x271b70) with { Colour = 0xcfc6ff };
                Tween.StopAll(_toy);
                Tween.Scale(_toy, value ? 1 : 0.72f, RaiseSeconds, Ease.OutBack).Unscaled();
                Tween.SlideY(_toy, value ? -46 : -24, RaiseSeconds, Ease.OutBack).Unscaled();
            }
        }
    }
}

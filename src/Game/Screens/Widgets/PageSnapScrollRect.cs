using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Pages side by side, of which one is seen. A swipe turns to the next one, and dots tell where the player is:
///   new PageSnapScrollRect { Size = new(700, 400), Children = { new OfferCard(one), new OfferCard(two) } }
/// A page that is switched off doesn't count.
public sealed class PageSnapScrollRect : UiElement
{
    private const float SnapSeconds = 0.25f;

    /// Either turns the page, however little was seen of the next one. Pixels a second, and pixels.
    private const float FlingVelocity = 500;
    private const float FlingDistance = 40;

    private readonly Row _row = new();
    private readonly ScrollView _scroll;
    private readonly Row _dots = new() { Gap = 18, Anchor = Anchor.Bottom, Offset = new(0, 40) };
    private int _startPage;
    private float _startPosition;

    public PageSnapScrollRect()
    {
        base.Add(_scroll = new ScrollView(isHorizontal: true) { Anchor = Anchor.Stretch, Content = _row });
        base.Add(_dots);
        _scroll.DragStarted += () => (_startPage, _startPosition) = (GetNearestIndex(), _scroll.ScrollPosition.X);
        _scroll.DragEnded += () => SnapToIndex(FindGoal(), animated: true);
    }

    /// The page that the dots mark.
    public int Shown { get; private set; }

    private UiElement[] Pages => [.. _row.Where(static page => page.Active)];

    public override void Add(Component? part)
    {
        if (part is UiElement)
            _scroll.Add(part);
        else
            base.Add(part);
    }

    public void SnapToIndex(int index, bool animated)
    {
        var pages = Pages;
        _scroll.Interactable = pages.Length > 1;
        if (pages.Length == 0)
            return;

        Shown = Math.Clamp(index, 0, pages.Length - 1);
        ShowDots(pages.Length);
        _scroll.ScrollTo(pages[Shown], animated ? SnapSeconds : 0, Ease.OutCubic);
    }

    /// Looks again at which pages there are.
    public void Refresh() => SnapToIndex(GetNearestIndex(), animated: false);

    /// The first page and the last one can stand in the middle too.
    protected override void OnLayout() => _row.Padding = new Insets(MathF.Max(0, Width - (Pages.FirstOrDefault()?.Width ?? 0)) / 2, 0);

    /// Always begins with the first page.
    protected override void OnEnabled() => SnapToIndex(0, animated: false);

    private int GetNearestIndex()
    {
        float middle = ScreenRect.Centre.X;
        var nearest = Pages.MinBy(page => MathF.Abs(page.ScreenRect.Centre.X - middle));
        return Math.Max(0, Array.IndexOf(Pages, nearest));
    }

    private int FindGoal()
    {
        float way = _scroll.ScrollPosition.X - _startPosition, speed = _scroll.Velocity.X;
        int nearest = GetNearestIndex();
        if (MathF.Abs(speed) <= FlingVelocity && MathF.Abs(way) <= FlingDistance)
            return nearest;

        bool isForward = (MathF.Abs(speed) > FlingVelocity ? speed : way) > 0;
        return isForward ? Math.Max(nearest, _startPage + 1) : Math.Min(nearest, _startPage - 1);
    }

    private void ShowDots(int count)
    {
        _dots.Clear();
        for (int i = 0; count > 1 && i < count; i++)
            _dots.Add(new Block(i == Shown ? Colour.White : Colour.White.WithAlpha(0.35f)) { Size = new Vector2(22), Radius = 11 });
    }
}

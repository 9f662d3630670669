using System.Numerics;

namespace Scurry.Engine;

/// The body of a popup, with its title on a ribbon and, when it can be closed, a cross at the corner:
///   new PopupFrame("Out of hearts", Close) { new Picture("heart-broken"), new Button("Refill", Refill) }
/// It grows out of its middle whenever it is shown.
public class PopupFrame : Panel
{
    private static readonly Vector2 _usualSize = new(820, 900);

    public PopupFrame(string title = "", Action? close = null)
        : base(PanelStyle.Frame)
    {
        Size = _usualSize;
        if (title != "")
            Add(Ribbon = new Ribbon(title) { Anchor = Anchor.Top, Offset = new Vector2(0, -64), IgnoresLayout = true });

        if (close != null)
            Add(CloseButton = new CloseButton(close) { Anchor = Anchor.TopRight, Offset = new Vector2(38, -38), IgnoresLayout = true });
    }

    public Ribbon? Ribbon { get; }

    public Button? CloseButton { get; }

    public string Title
    {
        get => Ribbon?.Title.Text ?? "";
        set
        {
            if (Ribbon != null)
                Ribbon.Title.Text = value;
        }
    }

    /// Off for frames that are part of a page, or come in by a way of their own.
    public bool PopsIn { get; set; } = true;

    /// For what comes while something else still covers the screen.
    public float PopsInAfter { get; init; }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    /// For the moment before it is hidden; the next PopIn sets everything right again.
    public Tween PopOut()
    {
        Stop();
        Tween.Fade(this, 0, 0.16f, Ease.InCubic).Unscaled();
        return Tween.Scale(this, 0.7f, 0.16f, Ease.InCubic).Unscaled();
    }

    private protected override void OnEntering()
    {
        base.OnEntering();
        if (PopsIn)
            PopIn();
    }

    private void PopIn()
    {
        Stop();
        LocalScale = new Vector3(0.45f);
        Alpha = PopsInAfter > 0 ? 0 : 0.2f;
        Tween.Fade(this, 1, 0.1f, Ease.Linear).After(PopsInAfter).Unscaled();
        Tween.Scale(this, 1, 0.38f, Ease.OutBack).After(PopsInAfter).Unscaled();
    }

    private void Stop() => Tween.StopAll(this);

    protected override void OnLayout()
    {
        // The ribbon reaches over both edges; beside a cross it makes room.
        if (Ribbon != null)
            Ribbon.Width = CloseButton == null ? Width + 150 : Width - 60;
    }
}

/// The red cross at the corner of things that can be closed.
public sealed class CloseButton : Button
{
    public CloseButton(Action close)
        : base(close)
    {
        Size = new Vector2(106);
        Style = ButtonStyle.Red;
        Key = "Escape";
        Add(new Label("×") { ReadAs = "Close", Style = TextStyle.Outlined(84, 0x8c0d38) with { OutlineWidth = 0.06f }, Anchor = Anchor.Centre, Offset = new Vector2(0, -3) });
    }
}

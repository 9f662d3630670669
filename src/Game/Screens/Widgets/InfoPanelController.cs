using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// Explains a live event, one thing after the other. A tap brings the next one at once, and closes the panel when all
/// are there:
///   new InfoPanelController(new Picture("comet"), new Label("Win levels!"))
public class InfoPanelController : UiElement
{
    private const float PopSeconds = 0.2f;

    private readonly UiElement[] _parts;
    private readonly Label _goOn = new("Tap to continue") { Style = TextStyle.Title, Anchor = Anchor.Bottom, Offset = new(0, -110) };
    private CancellationTokenSource _showing = new();
    private Action? _closed;
    private bool _isSkipping;
    private bool _waitsForAll;

    public InfoPanelController(params UiElement[] parts)
    {
        _parts = parts;
        Active = false;
        Add(new Shade(0.92f));
        Add(new TapAnywhere(OnClickPanelButton));
        Add(parts);
        Add(_goOn);
        Tapped += OnClickPanelButton;
    }

    /// Until the next thing comes by itself.
    public float Delay { get; init; } = 1;

    /// Everything has been there for its time.
    public bool IsFullyLoaded { get; private set; }

    public virtual void OpenPanel()
    {
        _showing.Cancel();
        _showing = new CancellationTokenSource();
        Active = true;
        IsFullyLoaded = false;
        Reveal(_showing.Token).Forget();
    }

    public void OpenPanel(Action closed)
    {
        _closed = closed;
        OpenPanel();
    }

    /// Nothing can be skipped.
    public void OpenPanelForTutorial()
    {
        _waitsForAll = true;
        OpenPanel();
    }

    public virtual void ClosePanel()
    {
        _showing.Cancel();
        Active = IsFullyLoaded = _waitsForAll = false;
        _closed?.Invoke();
    }

    private void OnClickPanelButton()
    {
        Feedback.Light();
        if (IsFullyLoaded)
            ClosePanel();
        else
            _isSkipping = !_waitsForAll;
    }

    private async Task Reveal(CancellationToken token)
    {
        foreach (var part in _parts.Append(_goOn))
            part.Active = false;

        foreach (var part in _parts)
        {
            _isSkipping = false;
            Feedback.Moment("pop");
            PopUp(part);
            double end = Time.Now + Delay;
            await Wait.Until(() => _isSkipping || Time.Now >= end, token);
        }

        IsFullyLoaded = true;
        PopUp(_goOn);
    }

    private static void PopUp(UiElement part)
    {
        part.Active = true;
        part.LocalScale = Vector3.Zero;
        _ = Tween.Scale(part, 1, PopSeconds, Ease.OutBack);
    }
}

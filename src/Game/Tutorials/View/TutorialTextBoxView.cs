/*
 * Draws a bubble that fits its text, with a turned square behind it as the tail. SetText measures
 * the text and sets Size, and PutAt builds on that size, so text and style must be set before the
 * bubble is placed.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Tutorials;

/// A speech bubble. Its tail looks out towards what it speaks of.
public sealed class TutorialTextBoxView : UiElement
{
    private const float WidestText = 760;
    private const float NarrowestText = 240;
    private const float TextStep = 20;
    private const float TailSize = 70;
    private const float TailOut = 30;

    private static readonly Vector2 _margin = new(60, 40);

    private readonly Panel _bubble = new() { TakesTaps = false, Anchor = Anchor.Stretch };
    private readonly Panel _tail = new() { TakesTaps = false, Size = new(TailSize), Radius = 14, Anchor = Anchor.TopLeft, LocalRotation = Turn.Degrees(0, 0, 45) };
    private readonly Label _text = new();

    public TutorialTextBoxView()
    {
        Anchor = Anchor.TopLeft;
        // Added before the bubble, which therefore covers the tail's inner part.
        Add(_tail);
        Add(_bubble);
        Add(_text);
        SetBackgroundImage(null);
    }

    public string GetText() => _text.Text;

    /// The bubble grows with it, and the lines become about equally long.
    public void SetText(string text)
    {
        _text.Text = text;
        _text.Width = WidestText;
        float height = _text.PreferredSize.Y;
        // Narrows the text in steps of 20 for as long as it needs no more height. If two lines at
        // 760 still fit at 500 but become three at 480, the width stays 500.
        while (_text.Width > NarrowestText && HeightAt(_text.Width - TextStep) <= height)
            _text.Width -= TextStep;

        Size = _text.PreferredSize + 2 * _margin;
    }

    /// None is the usual one.
    public void SetBackgroundImage(PanelStyle? style)
    {
        _bubble.Style = style ?? TutorialObjects.DefaultTextBox;
        _text.Style = (style == null ? TextStyle.Dark : TextStyle.Body) with { Size = 54, Weight = TextWeight.Bold };
    }

    /// Where the middle of the bubble is to lie on the screen, and the place it speaks of.
    public void PutAt(Vector2 middle, Vector2? about)
    {
        Offset = middle - Size / 2;
        // Places count downwards, so a bubble above its subject has the smaller Y. Without a
        // subject both comparisons are false and there is no tail.
        bool isAbove = about?.Y > middle.Y + Size.Y / 2, isBelow = about?.Y < middle.Y - Size.Y / 2;
        _tail.Active = isAbove || isBelow;
        if (!_tail.Active)
            return;

        var colour = isAbove ? _bubble.Style.Lip : _bubble.Style.Top;
        _tail.Style = _bubble.Style with { Top = colour, Bottom = colour, Edge = colour, Depth = 0 };
        // Follows the subject sideways, but keeps clear of the round corners.
        float x = Math.Clamp(about!.Value.X - Offset.X, _bubble.Radius + TailSize, Size.X - _bubble.Radius - TailSize);
        // Before its turn, the square of 70 overlaps the bubble by 30 and reaches 40 beyond its
        // edge.
        _tail.Offset = new(x - TailSize / 2, isAbove ? Size.Y - TailOut : TailOut - TailSize);
    }

    private float HeightAt(float width)
    {
        float before = _text.Width;
        _text.Width = width;
        float height = _text.PreferredSize.Y;
        _text.Width = before;
        return height;
    }
}

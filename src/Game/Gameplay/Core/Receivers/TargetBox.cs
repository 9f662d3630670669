using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What the player sees of a target: a candy-coloured box with cups, in which the first people in take their seats.
public sealed class TargetBox : Component, IHasColour
{
    /// People are as large when they drop in.
    public const float SeatedScale = 0.74f;

    private const float SeatHeight = ReceiverShapes.BoxHeight - 0.24f;

    /// So far below their seat nobody can be seen.
    private const float HiddenDepth = 0.6f;

    private const float DuckSeconds = 0.08f;
    private const float CountSize = 0.66f;

    private readonly Model _body = new(ReceiverShapes.Box, Colour.White);
    private readonly NumberPlate _count = NumberPlate.ForPeople(Colour.White, CountSize);
    private readonly Figure?[] _seated = new Figure?[ReceiverShapes.Cups.Columns];
    private Colour _colour = Colour.White;
    private int _seatsTaken;
    private bool _isCovered;
    private bool _isClosed;

    public TargetBox()
    {
        Attach(_body, _count);
        _count.LocalPosition = new Vector3(0, 0.27f, -ReceiverShapes.BoxDepth / 2 - 0.22f);
        Ufo.HoverOver(Object, new Vector3(0, 2, 0));
    }

    public HoverUfo Ufo { get; } = new();

    /// Also that of the people in the cups.
    public Colour Colour
    {
        get => _colour;
        set
        {
            _colour = value;
            _body.Colour = value;
            _count.Colour = value;
            foreach (var figure in _seated)
                figure?.Colour = value;
        }
    }

    /// Whoever sits in the cups ducks while something lies over them.
    public bool IsCovered
    {
        get => _isCovered;
        set
        {
            _isCovered = value;
            if (value)
                Duck();
            else
                FillSeats();
        }
    }

    /// None is not written.
    public void ShowCount(int wanted)
    {
        _count.Number = wanted;
        _count.Active = wanted >= 1;
    }

    /// The box gives way a little, and with every third of its people one stays to be seen.
    public void Welcome(int arrived, int capacity)
    {
        Tween.StopAll(_body);
        _body.LocalScale = new Vector3(1.05f, 0.8f, 1.05f);
        Tween.Scale(_body, 1, 0.25f, Ease.OutBackBy(4));

        _seatsTaken = Math.Min(_seated.Length, arrived * _seated.Length / capacity);
        FillSeats();
    }

    /// The lid snaps on, unless something lies there already.
    public void Close()
    {
        if (_isClosed || _isCovered)
            return;

        _isClosed = true;
        var lid = new Model(ReceiverShapes.Lid, Colour);
        Add(lid);
        lid.LocalPosition = new Vector3(0, 1.4f, 0);
        Tween.MoveLocal(lid, new Vector3(0, ReceiverShapes.BoxHeight, 0), 0.09f, Ease.InQuad);
        foreach (var figure in _seated)
        {
            if (figure != null)
                Tween.Scale(figure, new Vector3(SeatedScale, 0, SeatedScale), 0.08f);
        }
    }

    private void Add(Component part)
    {
        Attach(part);
        HighlightService.Current?.Join(part.Object, Object);
    }

    private void FillSeats()
    {
        for (int i = 0; i < _seatsTaken && !_isCovered; i++)
            _seated[i] ??= PopUp(i);
    }

    private void Duck()
    {
        foreach (var figure in _seated)
        {
            if (figure == null)
                continue;

            Tween.StopAll(figure);
            Tween.MoveLocal(figure, figure.LocalPosition with { Y = SeatHeight - HiddenDepth }, DuckSeconds).Then(figure.Object.Destroy);
        }

        Array.Clear(_seated);
    }

    private Figure PopUp(int cup)
    {
        var figure = new Figure { Colour = Colour, CastsShadow = false };
        Add(figure);
        figure.LocalRotation = Turn.Degrees(0, 180, 0);
        figure.LocalScale = new Vector3(SeatedScale);

        var place = ReceiverShapes.Cups.Place(cup, _seated.Length) with { Y = SeatHeight };
        figure.LocalPosition = place with { Y = SeatHeight - HiddenDepth };
        Tween.MoveLocal(figure, place, 0.3f, Ease.OutBackBy(3));
        return figure;
    }
}

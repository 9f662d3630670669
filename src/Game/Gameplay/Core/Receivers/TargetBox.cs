using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// What the player sees of a target: a candy-coloured box with cups, in which the first people in take their seats.
public sealed class TargetBox : Component
{
    /// People are as large when they drop in.
    public const float SeatedScale = 0.74f;

    private const float SeatDepth = 0.24f;
    private const float CountSize = 0.66f;

    private readonly Model _body = new(ReceiverShapes.Box, Colour.White);
    private readonly NumberPlate _count = NumberPlate.ForPeople(Colour.White, CountSize);
    private readonly Figure?[] _seated = new Figure?[ReceiverShapes.Cups.Columns];
    private Colour _colour = Colour.White;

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

    /// The number still wanted is written on the front box only.
    public void ShowCount(int remaining, bool isFront)
    {
        _count.Number = remaining;
        _count.Active = isFront && remaining >= 1;
    }

    /// The box gives way a little, and with every third of its people one stays to be seen.
    public void Welcome(int arrived, int capacity)
    {
        Tween.StopAll(_body);
        _body.LocalScale = new Vector3(1.05f, 0.8f, 1.05f);
        Tween.Scale(_body, 1, 0.25f, Ease.OutBackBy(4));

        for (int i = 0; i < _seated.Length && (i + 1) * capacity <= arrived * _seated.Length; i++)
            _seated[i] ??= PopUp(i);
    }

    /// The lid snaps on.
    public void Close()
    {
        var lid = new Model(ReceiverShapes.Lid, Colour);
        Attach(lid);
        lid.LocalPosition = new Vector3(0, 1.4f, 0);
        Tween.MoveLocal(lid, new Vector3(0, ReceiverShapes.BoxHeight, 0), 0.09f, Ease.InQuad);
        foreach (var figure in _seated)
        {
            if (figure != null)
                Tween.Scale(figure, new Vector3(SeatedScale, 0, SeatedScale), 0.08f);
        }
    }

    private Figure PopUp(int cup)
    {
        var figure = new Figure { Colour = Colour, CastsShadow = false };
        Attach(figure);
        figure.LocalRotation = Turn.Degrees(0, 180, 0);
        figure.LocalScale = new Vector3(SeatedScale);

        var place = ReceiverShapes.Cups.Place(cup, _seated.Length) with { Y = ReceiverShapes.BoxHeight - SeatDepth };
        figure.LocalPosition = place with { Y = place.Y - 0.6f };
        Tween.MoveLocal(figure, place, 0.3f, Ease.OutBackBy(3));
        return figure;
    }
}

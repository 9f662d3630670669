using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// The rim has the colour that is taken now. The dial has the one that follows, with the moves until then.
internal sealed class DuoPortalLook : Component
{
    private const float TurnSeconds = 0.25f;

    private static readonly Shape _ring = new("Duo ring", static mesh => mesh.Gloss(1).Hoop(0.63f, 0.15f));

    private readonly PortalLook _hole;
    private readonly Model _next = new(_ring, Colour.White) { LocalPosition = new Vector3(0, 0.06f, 0) };
    private readonly NumberPlate _moves = NumberPlate.ForMoves();
    private readonly float _size;
    private int _movesLeft;
    private Tween? _change;

    public DuoPortalLook(PortalLook hole, int size, ColorType next)
    {
        _hole = hole;
        Attach(_next, _moves);
        _moves.LocalPosition = new Vector3(0, 0.05f, 0);
        _moves.LocalScale = new Vector3(0.84f);
        hole.Attach(this);
        _size = size / 2f;
        LocalScale = new Vector3(_size);
        PaintNext(next);
    }

    public int Moves
    {
        set => _moves.Number = _movesLeft = value;
    }

    /// The new colour runs over the rim while the dial turns over like a coin.
    public void ChangeTo(ColorType now, ColorType next, int moves)
    {
        _change?.Stop(complete: true);
        _movesLeft = moves;
        var rim = _hole.Rim;
        rim.FillColour = Palette.Of(now);
        _change = new Sequence(this)
            .Append(Tween.Fill(rim, 1, 2 * TurnSeconds, Ease.InOutQuad))
            .Join(Tween.Scale(Object, new Vector3(0, _size, _size), TurnSeconds, Ease.InQuad))
            .CallAt(TurnSeconds, () =>
            {
                PaintNext(next);

                // Another move may have been made meanwhile.
                _moves.Number = _movesLeft;
            })
            .Insert(TurnSeconds, Tween.Scale(Object, _size, TurnSeconds, Ease.OutBack))
            .Then(() =>
            {
                _hole.Paint(now);
                rim.Fill = 0;
            });
    }

    private void PaintNext(ColorType next) => _next.Colour = _moves.Colour = Palette.Of(next);
}

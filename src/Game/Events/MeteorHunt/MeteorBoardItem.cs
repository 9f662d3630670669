/*
 * Makes one cell of the hunt's board: a button with a picture and an amount and, unless it is open
 * already, a meteor model on the stage behind it. The constructor reads from the saved hunt which
 * state to show: everything open before the shuffle, closed after it, or revealed.
 * PlayRevealAnimation leads from closed to revealed by hiding the meteor and growing the content.
 * The model is no child of the button, so Follow has to carry it along and the Destroyed event has
 * to remove it.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// One place on the board: a meteor, and what is in it.
public sealed class MeteorBoardItem : Button
{
    private const float HitSeconds = 0.16f;
    private const float ShowSeconds = 0.24f;

    private static readonly ParticleStyle _rubble = new()
    {
        Sprites = ["rock"],
        Colours = [Meteor.Rock],
        Size = (26, 54),
        Seconds = (0.4f, 0.7f),
        Speed = (260, 760),
        Spin = (-320, 320),
        Gravity = 1600,
        Drag = 0.2f,
    };

    private readonly Stage _stage;
    private readonly Model? _meteor;
    private readonly UiElement _content;
    private readonly Label _amount;
    private readonly float _scale;

    /// The width is that of a cell with its share of the gaps.
    public MeteorBoardItem(Stage stage, MeteorHuntSaveData hunt, int cell, float width, Action open)
        : base(open)
    {
        // The same as the pitch's width in MeteorBoardView, so a board that isn't shrunk gets a
        // scale of 1.
        const float FullWidth = 253;
        var board = hunt.CurrentStageSnapshot!;
        // Revealed cells count only after the shuffle. Before it, all cells show their content and
        // have a meteor as well.
        bool isOpen = hunt.IsStageShuffled && hunt.RevealedItemIndices.Contains(cell);
        _stage = stage;
        _scale = width / FullWidth;
        Style = ButtonStyle.Bare;
        Name = $"Meteor {cell + 1}";

        // 1 while the content lies open over its meteor: the picture is then 128 wide instead of
        // 150 and the text 64 high instead of 60, before scaling, with a dark disc behind them.
        float hover = hunt.IsStageShuffled ? 0 : 1;
        (Picture, string amount) = board.StageItems is { } items
            ? (RewardSpriteProvider.GetForReward(items[cell].ToItemData()) ?? "", RewardSpriteProvider.FormatAmount(items[cell].ToItemData()))
            : ("gem", $"{board.GemValues![cell] * hunt.GemMultiplier}");
        var outline = TextStyle.Outlined((60 + 4 * hover) * _scale, board.IsBonusStage ? 0x7a3a00 : 0x0b3f8f);
        Add(_content = new UiElement { Active = isOpen || !hunt.IsStageShuffled });
        if (!hunt.IsStageShuffled)
            _content.Add(new Block(new Colour(0.42f, 0.15f, 0.02f, 0.5f)) { Size = new(192 * _scale), Radius = 96 * _scale, Offset = new Vector2(0, -6) * _scale });

        _content.Add(new Toy(Picture, (150 - 22 * hover) * _scale) { Offset = new Vector2(0, -22 + 4 * hover) * _scale });
        _content.Add(_amount = new Label(amount) { Style = outline, Offset = new Vector2(0, 46 + 10 * hover) * _scale, Wraps = false });
        if (isOpen)
            return;

        _meteor = stage.Put(Meteor.Shape, board.IsBonusStage ? Meteor.Gold : Meteor.Rock, default, 0.98f * _scale);
        // A different turn for each cell, so that neighbours don't show the same craters.
        _meteor.LocalRotation = Turn.Degrees(0, cell * 77, 0);
        // Without this the model would stay on the stage after its cell has gone.
        Destroyed += _meteor.Object.Destroy;
    }

    public string Picture { get; }

    public string Amount
    {
        get => _amount.Text;
        set => _amount.Text = value;
    }

    /// The laser hits, the meteor breaks, and its gem leaps out. The board may go meanwhile.
    public async Task PlayRevealAnimation()
    {
        Feedback.Moment("meteor-hit", pitch: 0.9f + 0.2f * Random.Shared.NextSingle());
        Feedback.Medium();
        await Tween.Shake(this, new Vector3(14, 14, 0), HitSeconds).WhileActive();
        // The cell may have been destroyed during the shake, and then there is nothing left to
        // open.
        if (!Exists)
            return;

        // Only a cell built with a meteor can be revealed; one that was open from the start has
        // none.
        _meteor!.Active = false;
        Add(new Emitter(_rubble) { EndsWhenEmpty = true }.Burst(9));
        _content.Active = true;
        _content.LocalScale = Vector3.Zero;
        await Tween.Scale(_content, 1, ShowSeconds, Ease.OutBack).WhileActive();
    }

    public void Close() => Tween.Fade(_content, 0, 0.2f);

    /// Towards the player, so that meteors pass before each other in flight.
    public float Nearness { get; set; }

    /// So that the hunt looks alive while the player thinks.
    public void TurnOver()
    {
        if (_meteor is { Active: true })
            Tween.Spin(_meteor, new Vector3(0, 120, 0), 1.2f, Ease.InOutQuad);
    }

    /// <summary>
    /// Only the content goes. The cell stays in the grid and keeps its place, where the board then
    /// puts a golden edge.
    /// </summary>
    public void TakeOut() => _content.Active = false;

    /// The meteor goes where the cell is.
    public void Follow()
    {
        if (_meteor is not { Active: true })
            return;

        var place = ScreenRect.Centre;
        // Moving against the camera's view brings a meteor closer to the player. The shuffle sets
        // Nearness to the cell's index, so later cells pass in front of earlier ones.
        _meteor.Position = _stage.At(place.X, place.Y) + new Vector3(0, 0.45f, -0.2f) * _scale - WorldCamera.Forward * Nearness;
        // The cell's own scale on the screen is included, so the model grows and shrinks with it.
        _meteor.LocalScale = new Vector3(0.98f * _scale * ScreenScale.X);
    }

    /// <summary>
    /// After the frame, so that the meteor takes the place its cell has reached in this frame, not
    /// the one before.
    /// </summary>
    protected override void OnAfterFrame() => Follow();
}

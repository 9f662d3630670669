using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// One stage of the hunt. Its cells belong to the interface; the tray and the meteors stand behind them in the world and
/// go wherever they go.
public sealed class MeteorBoardView : UiElement
{
    private const float WipeSeconds = 0.35f;
    private const float FadeSeconds = 0.2f;
    private const float CollectSeconds = 0.4f;
    private const float Stagger = 0.03f;
    private const float TurnEvery = 1.6f;

    /// Past the edge of wide windows too.
    private const float Away = 2200;

    /// Of a cell with its share of the tray, in the world and on the screen.
    private static readonly Vector2 _cell = new(1.14f, 1.24f);
    private static readonly Vector2 _pitch = new(253, 238);
    private static readonly Vector2 _gap = new(22, 19);

    private static readonly SizedShape<Vector2Int> _tray = new("Meteor tray", static (mesh, size) =>
    {
        mesh.Gloss(0.5f).Box(size.X * _cell.X + 0.33f, 0.5f, size.Y * _cell.Y + 0.39f, corner: 0.5f, edge: 0.14f, at: new(0, -0.5f, 0));
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                var at = new Vector3((x - (size.X - 1) / 2f) * _cell.X, 0, (y - (size.Y - 1) / 2f) * _cell.Y);
                mesh.Gloss(0.1f).Box(1.04f, 0.04f, 1.14f, corner: 0.2f, edge: 0.02f, at: at, colour: 0x4a34b4);
            }
        }
    });

    private static readonly PanelStyle _foundPlace = PanelStyle.Gold with { Top = 0x6a4bd8, Bottom = 0x5236c0, Edge = 0xffd54a, EdgeWidth = 12, Depth = 0, Radius = 44, Gloss = false };

    private readonly Stage _stage;
    private readonly Model _ground;
    private double _nextTurn;
    private readonly Block _dark = new(new Colour(0.1f, 0.04f, 0.32f, 0.5f)) { Radius = 100, Anchor = Anchor.Stretch, Insets = -8, Alpha = 0 };

    public MeteorBoardView(Stage stage, MeteorHuntSaveData hunt, Action<int> open)
    {
        var board = hunt.CurrentStageSnapshot!;
        _stage = stage;
        float scale = MathF.Min(1, MathF.Min(3f / board.GridWidth, 4f / board.GridHeight));
        var size = _pitch * new Vector2(board.GridWidth, board.GridHeight) * scale;
        Size = size + new Vector2(74, 74) * scale;
        Items = [.. Enumerable.Range(0, board.Cells).Select(cell => new MeteorBoardItem(stage, hunt, cell, _pitch.X * scale, () => open(cell)))];
        Add(new Grid(board.GridWidth) { CellSize = (_pitch - _gap) * scale, Gap = _gap * scale, Size = size, Children = { Items } });
        Add(_dark);
        _ground = stage.Put(_tray.Of(new(board.GridWidth, board.GridHeight)), board.IsBonusStage ? 0xf0a32a : 0x8a6cff, default, scale);
        Destroyed += _ground.Object.Destroy;
    }

    public IReadOnlyList<MeteorBoardItem> Items { get; }

    /// While everything lies open, the player may choose how much it is worth.
    public void UpdatePreviewValues(MeteorHuntSaveData hunt)
    {
        for (int i = 0; i < Items.Count; i++)
            Items[i].Amount = $"{hunt.CurrentStageSnapshot!.GemValues![i] * hunt.GemMultiplier}";
    }

    public async Task PlayWipeOut()
    {
        Feedback.Moment("whoosh", volume: 0.4f);
        await Tween.SlideX(this, -Away, WipeSeconds, Ease.InQuad).WhileActive();
        Object.Destroy();
    }

    public Tween PlayWipeIn()
    {
        Offset = Offset with { X = Away };
        Settle();
        return Tween.SlideX(this, 0, WipeSeconds, Ease.OutQuad).WhileActive();
    }

    /// Everything is in its place before it is seen for the first time.
    public void Settle()
    {
        LayoutNow();
        Follow();
        foreach (var item in Items)
            item.Follow();
    }

    /// What lay there has gone, and golden edges say where it was. The others wait in the dark.
    public void TakeOut(IEnumerable<MeteorBoardItem> matched)
    {
        Tween.Fade(_dark, 1, 0.2f);
        foreach (var item in matched)
        {
            item.TakeOut();
            var place = new Panel(_foundPlace) { Size = item.Size, TakesTaps = false };
            Add(place);
            place.Position = item.Position;
        }
    }

    /// All meteors close, fly to the middle and back, and nobody knows any more what lies where.
    public async Task PlayShuffleAnimation()
    {
        foreach (var item in Items)
            item.Close();

        Feedback.Moment("whoosh");
        var middle = new Vector3(ScreenRect.Centre, 0);
        var flight = new Sequence(this);
        for (int i = 0; i < Items.Count; i++)
        {
            Items[i].Nearness = i;
            var home = Items[i].Position;
            var bend = (home + middle) / 2 - new Vector3(0, 80, 0);
            flight = flight
                .Insert(FadeSeconds + Stagger * i, Tween.MoveAlong(Items[i], [bend, middle], CollectSeconds, Ease.InOutQuad))
                .Insert(FadeSeconds + Stagger * i + CollectSeconds, Tween.MoveAlong(Items[i], [bend, home], CollectSeconds, Ease.OutBackBy(0.8f)));
        }

        await flight.WhileActive();
    }

    protected override void OnFrame()
    {
        if (Time.Now < _nextTurn)
            return;

        _nextTurn = Time.Now + TurnEvery;
        Items[GameLoop.Current.Random.Next(Items.Count)].TurnOver();
    }

    protected override void OnAfterFrame() => Follow();

    private void Follow()
    {
        var place = ScreenRect.Centre;
        _ground.Position = _stage.At(place.X, place.Y);
    }
}

using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// Who has collected the crowns hops on a golden island, at times with friends. The crown belongs to the page, as it
/// is a picture, and keeps to the head.
internal sealed class CrownedOne : Component
{
    private const float HopSeconds = 0.5f;
    private const float HopHeight = 0.3f;

    /// From the feet to the crown's middle, for a figure of size 1.
    private const float CrownHeight = 286;
    private const float CrownSize = 116;

    private static readonly DifficultyLook _gold = new("", "", ButtonStyle.Gold, 0xffc21f, 0xffb52e, 0xfff6dc);

    private readonly Stage _stage;
    private readonly Toy _crown;
    private readonly Figure _figure;
    private readonly List<Figure> _hopping = [];
    private float _nextHop = 0.8f;

    private CrownedOne(Stage stage, Toy crown, float y, float size, bool hasFriends)
    {
        float island = size / 2;
        (_stage, _crown) = (stage, crown);
        stage.Put(new Island(_gold), stage.At(540, y + 60 * island), island);
        _figure = stage.PutFigure(ColorType.Purple, stage.At(540, y, 0.4f), size, Pose.Jump, leans: true);
        _hopping.Add(_figure);
        if (!hasFriends)
            return;

        _hopping.Add(stage.PutFigure(ColorType.Pink, stage.At(270, y + 70, IslandShapes.Top), size * 0.38f, Pose.Jump, facing: 160));
        _hopping.Add(stage.PutFigure(ColorType.Green, stage.At(810, y + 70, IslandShapes.Top), size * 0.38f, Pose.Jump, facing: 200));
    }

    /// The feet stand so far down the screen.
    public static Stage BuildStage(Toy crown, float y, float size, bool hasFriends = false)
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0xff9ccf, near: 0x8a5cf5);
        float clouds = y - 120 * size;
        stage.PutGlow(540, clouds - 60, Colour.White.WithAlpha(0.45f));
        stage.PutCloud(110, clouds, 0.85f);
        stage.PutCloud(980, clouds - 40, 0.85f);
        stage.Attach(new CrownedOne(stage, crown, y, size, hasFriends));
        crown.Size = new Vector2(CrownSize * size);
        return stage;
    }

    protected override void OnFrame()
    {
        var head = _stage.OnScreen(_figure.Position);
        _crown.Position = new Vector3(head - new Vector2(0, CrownHeight * _figure.LocalScale.X), 0);
        _nextHop -= Time.Delta;
        if (_nextHop > 0)
            return;

        var random = GameLoop.Current.Random;
        _nextHop = 0.9f + random.NextSingle();
        var figure = _hopping[random.Next(_hopping.Count)];
        Tween.Hop(figure, HopHeight * figure.LocalScale.X, HopSeconds);
    }
}

using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.App;

/// The title over little people who run around a hole. As the bar fills, they leap in.
public sealed class BootPicture : Component
{
    /// Where it is seen.
    public static readonly Vector2 Hole = new(540, 1049);

    private const string Title =
        "<color=#ff5a70>S</color><color=#ff9d2e>c</color><color=#ffd93b>u</color><color=#5fe070>r</color><color=#3fcdfa>r</color><color=#ff74c4>y</color>";

    private const float FirstFill = 0.08f;

    private readonly BootCrowd _crowd = new();
    private FillBar _bar = null!;
    private Label _word = null!;

    /// Ends when the bar is full.
    public async Task Fill(float seconds)
    {
        _crowd.LeapIn(seconds);
        await Tween.Fill(_bar, 1, seconds, Ease.OutQuad);
    }

    public void Say(string text) => _word.Text = text;

    protected override void OnCreated()
    {
        var camera = new WorldCamera { Size = 8.6f, Position = WorldCamera.Forward * -24 + WorldCamera.Up * 0.8f };
        Attach(camera, new Backdrop(), _crowd, BuildInterface());
    }

    private Canvas BuildInterface() => new(order: 0)
    {
        BuildTitle(edge: Colour.White, width: 0.105f),
        BuildTitle(edge: 0x4a1fa8, width: 0.07f),
        (_bar = new FillBar { Fill = FirstFill, Size = new Vector2(640, 60), Anchor = Anchor.Bottom, Offset = new Vector2(0, -260) }),
        (_word = new Label("Loading...") { Style = TextStyle.Title, Anchor = Anchor.Bottom, Offset = new Vector2(0, -150) }),
    };

    /// Cut out like a sticker: the same letters lie on a wider white edge.
    private static Label BuildTitle(Colour edge, float width) => new(Title)
    {
        Style = TextStyle.Outlined(290, edge) with { OutlineWidth = width, Shadow = 0x2c0f70, ShadowOffset = new Vector2(0, 0.05f) },
        Shaping = TextArc.Bend(radius: 1500),
        Anchor = Anchor.Top,
        Offset = new Vector2(0, 200),
    };
}

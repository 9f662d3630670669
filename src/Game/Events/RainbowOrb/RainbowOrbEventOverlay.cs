/*
 * Builds the event page for the orb: a stage with a rainbow above, and a panel with progress, goal
 * and play button below. The stage and the layout come from BuildStage and BuildPage, while
 * OnShown fills in the numbers from the manager, so they are fresh at each showing. While a
 * tutorial runs, Leave and Play do nothing, which keeps the player on the page until the tour is
 * over.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.RainbowOrb;

/// How many more wins the orb needs, under its rainbow.
public sealed class RainbowOrbEventOverlay() : EventPage("Rainbow Orb")
{
    private static readonly Colour[] _arc = [0xff5d7d, 0xffa640, 0xffdf5a, 0x62dc74, 0x4cc0ff, 0xa877ff];

    private readonly GoalBar _progress = new("rainbow-orb", PanelStyle.Sky) { Anchor = Anchor.Top, Offset = new(0, -56) };
    private readonly Label _goal = new() { Style = TextStyle.Title with { Size = 56 }, Anchor = Anchor.Top, Offset = new(0, 104) };
    private readonly Button _play = new("Play", Play) { Size = new(520, 170), Anchor = Anchor.Bottom, Offset = new(0, -60) };
    /// <summary>
    /// The threshold on the first card is read when the page object is made, whereas the goal text
    /// reads it at each showing.
    /// </summary>
    private readonly InfoCards _info = new(
        "Rainbow Orb",
        new($"Beat {Orb.Config.activationThreshold} levels to wake it", new Toy("person-jump", 200) { Colour = 0x3ed052 }, new Toy("rainbow-orb", 200)),
        new("Fill boxes to charge it", new Toy("kind-target", 210), new Toy("lightning", 150)),
        new("Tap it to clear a slot", new Toy("rainbow-orb", 200), new Toy("hand-point-up", 150)));

    /// The tour waits for it.
    public bool IsInfoPanelFullyLoaded => _info.IsFullyLoaded;

    private static RainbowOrbManager Orb => ServiceLocator.RainbowOrbManager;

    private static bool IsTourRunning => ServiceLocator.TutorialSystemManager.IsRunningTutorial;

    /// For the tour: nothing can be skipped.
    public void OpenInfoPanel() => _info.OpenPanelForTutorial();

    protected override UiElement BuildPage() => new UiElement
    {
        new Panel(PanelStyle.Frame)
        {
            Size = new(900, 530),
            Anchor = Anchor.Bottom,
            Offset = new(0, -90),
            Children = { _progress, _goal, _play },
        },
        new InfoButton(_info.OpenPanel),
    };

    protected override Stage BuildStage()
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0x49a6ff, near: 0x9a7bff);
        PutRainbow(stage, 540, 880);
        // The two small clouds lie near the rainbow's feet, whose outer band comes down at x 40
        // and 1040.
        stage.PutCloud(120, 930, 1.2f);
        stage.PutCloud(960, 930, 1.2f);
        stage.PutCloud(540, 1120, 2.1f);
        stage.Put(new OrbModel(), stage.At(540, 770, 1.6f), 1.24f).LocalRotation = OrbModel.Facing;
        stage.PutFigure(ColorType.Pink, stage.At(205, 1050, 0.4f), 0.92f, Pose.Jump, facing: 165, leans: true);
        stage.PutFigure(ColorType.Green, stage.At(875, 1050, 0.4f), 0.92f, Pose.Jump, facing: 195, leans: true);
        return stage;
    }

    protected override void OnCreated() => Add(_info);

    protected override void OnShown()
    {
        int needed = Orb.Config.activationThreshold;
        // Capped, so 12 wins against a threshold of 10 show as 10 of 10.
        _progress.Show(Math.Min(Orb.CurrentProgress, needed), needed);
        // With a threshold of 0 there is nothing to divide by or count towards, so the bare number
        // of wins stands over an empty bar.
        if (needed < 1)
            (_progress.Text, _progress.Fill) = ($"{Orb.CurrentProgress}", 0);

        _goal.Text = Orb.IsActivated
            ? "<color=#ffe14a>It is awake!</color>\nIt helps in the next level."
            : $"Beat {needed} Levels to activate\n<color=#ffe14a>Rainbow Orb!</color>";
        // A threshold of 0 makes IsActivated true from the start; the button then stays green,
        // though the goal text says the orb is awake.
        _play.Style = needed > 0 && Orb.IsActivated ? ButtonStyle.Gold : ButtonStyle.Green;
        base.OnShown();
    }

    protected override void Leave()
    {
        if (!IsTourRunning)
            base.Leave();
    }

    private static void Play()
    {
        if (IsTourRunning)
            return;

        ServiceLocator.UIManager.Hide(UITypes.RainbowOrbEventOverlay);
        MainMenuPanel.Play();
    }

    private static void PutRainbow(Stage stage, float x, float y)
    {
        // Six bands, each 46 narrower in radius than the last: 500, 454 and so on down to 270.
        for (int i = 0; i < _arc.Length; i++)
        {
            float radius = 500 - 46 * i;
            // 41 points make 40 equal steps over half a turn. Angle 0 is the left foot at x -
            // radius, a quarter turn is the top at y - radius, and the last point is the right
            // foot.
            var points = Enumerable.Range(0, 41).Select(static step => MathF.PI * step / 40)
                .Select(angle => stage.At(x - radius * MathF.Cos(angle), y - radius * MathF.Sin(angle), -6));
            stage.Put(new Rope { Kind = RopeKind.Ray, Points = [.. points], Width = 0.25f, Colour = _arc[i], EndColour = _arc[i] }, default);
        }
    }
}

/*
 * Presents the chest of one completed stage and hands over its rewards. OnShown builds the world
 * and gathers the rewards, then Reveal plays the fall and the trembling as a sequence that ends in
 * Open, which raises the prizes and brings the button. Collect claims through the QuestMediator,
 * and Leave flies the prizes to the counter before the page closes. The entries of _rewards and
 * the children of _prizes keep the same order, which Leave relies on.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.WeeklyQuest;

public sealed record WeeklyChestData(int Stage) : IBaseUIData;

/// A stage is done: its chest jumps open in the light, and what was in it rises. It is the player's with "Collect".
public sealed class WeeklyChestPage : OverlayBase<WeeklyChestData>
{
    private const float LandSeconds = 0.45f;
    private const float TrembleSeconds = 0.5f;
    private const float LidSeconds = 0.5f;
    private const float RiseSeconds = 0.5f;

    /// Of the open chest.
    private static readonly Vector2 _mouth = new(540, 1180);

    private readonly Ribbon _title = new("") { Anchor = Anchor.Top, Offset = new(0, 110), Size = new(900, 170) };
    private readonly UiElement _prizes = new();
    private readonly CurrencyView _counter = new();
    private readonly Button _collect;
    private ToyChest _chest = null!;
    private IReadOnlyList<ItemData> _rewards = [];

    public WeeklyChestPage()
        : base(new(0))
    {
        _collect = new Button("Collect", Collect) { Size = new(540, 170), Key = "Escape", Anchor = Anchor.Bottom, Offset = new(0, -110) };
    }

    protected override UiElement Build() => new() { new UiElement { TakesTaps = true }, _title, _prizes, _collect, _counter };

    protected override void OnShown()
    {
        // BuildStage runs here and sets _chest, which Reveal needs below.
        new PageWorld(this, BuildStage()).Open();
        // Gathered once into a list of its own, so Open, Collect and Leave all work on the same
        // items. Without an event, or with a stage outside its list, it is empty and the page
        // still opens.
        _rewards = [.. ServiceLocator.QuestMediator.CurrentEvent?.StageProgressList.ElementAtOrDefault(Data.Stage)?.Rewards.Select(static reward => reward.ToItemData()) ?? []];
        _title.Title.Text = $"Stage {Data.Stage + 1} done!";
        _title.Active = true;
        // The button stays hidden until Open, so nothing can be collected before the lid springs.
        _counter.Active = _collect.Active = false;
        _prizes.Clear();
        Reveal();
        base.OnShown();
    }

    private Stage BuildStage()
    {
        var stage = new Stage(pixelsPerUnit: 190, far: 0x1b3f9c, near: 0x3a2ba0);
        stage.PutGlow(540, 960, new Colour(1, 0.95f, 0.65f, 0.36f), length: 12);
        stage.PutCloud(540, 1500, 2.2f);
        _chest = stage.Put(new ToyChest(Data.Stage), stage.At(540, 1450, 1), 2);
        _chest.LocalRotation = Turn.Degrees(34, 0, 0);
        stage.PutFigure(ColorType.Pink, stage.At(130, 1500, 2), 0.95f, Pose.Jump, facing: 160, leans: true);
        stage.PutFigure(ColorType.Yellow, stage.At(950, 1500, 2), 0.95f, Pose.Jump, facing: 200, leans: true);
        return stage;
    }

    /// It falls onto its cloud, trembles, and springs open.
    private void Reveal()
    {
        // The resting place from BuildStage is kept before the chest is lifted, since the first
        // step of the sequence has to bring it back there.
        var ground = _chest.LocalPosition;
        _chest.LocalPosition += new Vector3(0, 0, 9);
        _title.LocalScale = Vector3.Zero;
        Tween.Scale(_title, 1, 0.4f, Ease.OutBack).After(0.1f).WhileActive();
        new Sequence(_chest)
            .Append(Tween.MoveLocal(_chest, ground, LandSeconds, Ease.InQuad))
            .Call(static () => Feedback.Moment("box-away"))
            .Append(Tween.Scale(_chest, new Vector3(2.3f, 1.6f, 2), 0.1f, Ease.OutQuad))
            .Append(Tween.Scale(_chest, new Vector3(1.8f, 2.2f, 2), 0.1f, Ease.OutQuad))
            .Append(Tween.Scale(_chest, 2, 0.1f, Ease.InOutQuad))
            .Append(Tween.PunchRotation(_chest, new Vector3(0, 0, 6), TrembleSeconds, swings: 8))
            .Call(Open);
    }

    private void Open()
    {
        Feedback.Moment("chest-open");
        Feedback.Medium();
        _chest.Open(LidSeconds);
        // The mouth's 540 is counted from the left; under the top anchor the middle is 0.
        Add(new Emitter(ParticleStyle.Confetti) { Anchor = Anchor.Top, Offset = _mouth with { X = 0 }, EndsWhenEmpty = true }.Burst(90));
        for (int i = 0; i < _rewards.Count; i++)
            Rise(_rewards[i], i);

        _collect.Active = true;
        _collect.LocalScale = Vector3.Zero;
        // Timed to the last prize: with three, it starts after 0.1 + 0.2 and rises for 0.5,
        // landing at 0.8, just when the button's delay of 0.5 + 0.3 runs out.
        Tween.Scale(_collect, 1, 0.4f, Ease.OutBack).After(RiseSeconds + 0.1f * _rewards.Count).WhileActive();
    }

    /// In an arc over the chest, the middle ones highest.
    private void Rise(ItemData reward, int index)
    {
        // Steps from the middle: three prizes get -1, 0 and 1. With 900 / 3 = 300 between them
        // they land at x 240, 540 and 840, the outer two at y 630 and the middle one at 540. Two
        // get -0.5 and 0.5, 310 apart, both at y 562.5. The cap of 1 keeps prizes further out from
        // sinking below 630.
        float aside = index - (_rewards.Count - 1) / 2f;
        float apart = MathF.Min(310, 900f / _rewards.Count);
        var place = new Vector2(540 + aside * apart, 540 + 90 * MathF.Min(1, aside * aside));
        var prize = new RewardItem(reward, MathF.Min(300, apart * 0.96f)) { Anchor = Anchor.TopLeft, LocalScale = Vector3.Zero };
        _prizes.Add(prize);
        prize.Position = new Vector3(_mouth, 0);
        float after = 0.1f + 0.1f * index;
        Tween.Move(prize, new Vector3(place, 0), RiseSeconds, Ease.OutBack).After(after);
        Tween.Scale(prize, 1, RiseSeconds, Ease.OutBack).After(after);
    }

    private void Collect()
    {
        // Hidden first, so a second press cannot claim again while the prizes fly.
        _collect.Active = _title.Active = false;
        _counter.Active = true;
        _counter.Expect(_rewards);
        if (ServiceLocator.QuestMediator.ClaimStageRewards(Data.Stage))
            Leave().Forget();
        else
            Close();
    }

    private async Task Leave()
    {
        // The array is filled with the prizes' places on the screen before they are cleared in the
        // next line; the other way round there would be nothing left to pair.
        var flights = RewardFlights.Play([.. _rewards.Zip(_prizes, static (reward, prize) => (reward, prize.ScreenRect.Centre))], _counter);
        _prizes.Clear();
        try
        {
            await flights;
        }
        finally
        {
            // Closes even if a flight fails, since the button is gone and the player would be
            // stuck here.
            Close();
        }
    }
}

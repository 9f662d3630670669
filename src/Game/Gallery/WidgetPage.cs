/*
 * Gathers the widgets of the menu on one page, filled with fixed sample values, in front of a 3D
 * stage with islands and figures. Build sets up the stage, adds the widgets one after another and
 * at the end plays the entrance of one event button. Reward turns each entry of _rewards into an
 * item of the grid, and BuildStage hangs its scene under World, so that it goes with the page.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Gallery;

/// What the pages of the menu are made of, and the stage behind them.
internal sealed class WidgetPage : GalleryPage
{
    private static readonly ItemData[] _rewards =
    [
        new() { ItemType = ItemType.Coin, Quantity = 250 },
        new() { ItemType = ItemType.HeartMinutes, Quantity = 90 },
        new() { ItemType = ItemType.UfoBooster, Quantity = 2 },
        new() { ItemType = ItemType.X2BonusMinutes, Quantity = 30 },
        new() { ItemType = ItemType.MaxHealth, Quantity = 6 },
        new() { ItemType = ItemType.NoAds, Quantity = 1 },
    ];

    public override string Title => "Menu";

    protected override void Build()
    {
        BuildStage();
        // Kept in a variable because it is added to its event button further down and started only
        // at the end.
        var scroll = new EnterExitAnimation { ExitAnchored = new(-400, 240) };
        Add(new Counter("coin") { Text = "1,250", More = static () => { }, Anchor = Anchor.TopLeft, Offset = new(34, 20) });
        Add(new Counter("heart-red") { Text = "Full", Sign = "5", Anchor = Anchor.Top, Offset = new(30, 20) });
        Add(new Portrait("avatar-fox", 128) { Anchor = Anchor.TopRight, Children = { new Tick(48) { Anchor = Anchor.BottomRight } } });
        Add(new EventButton("scroll", ButtonStyle.Sky) { TimeLeft = "2d 5h", Waiting = "2", Anchor = Anchor.TopLeft, Offset = new(0, 240), Children = { scroll } });
        Add(new EventButton("comet", ButtonStyle.Violet) { TimeLeft = "14h 20m", Anchor = Anchor.TopLeft, Offset = new(0, 460) });
        Add(new EventButton("crown", ButtonStyle.Red) { TimeLeft = "12d 3h", Waiting = "1", Anchor = Anchor.TopRight, Offset = new(0, 240) });
        Add(new EventButton("rainbow", ButtonStyle.Blue) { UnlockLevel = 20, Anchor = Anchor.TopRight, Offset = new(0, 460) });
        Add(new LevelPill(39, ButtonStyle.Red, 62, "skull") { Anchor = Anchor.TopLeft, Offset = new(656, 380) });
        // The bar is filled before it is added: 12 of 20 reached, with one booster as the prize.
        var goal = new GoalBar("star", PanelStyle.Gold) { Anchor = Anchor.Bottom, Offset = new(0, -760) };
        goal.Show(12, 20);
        goal.ShowPrize(new ItemData { ItemType = ItemType.UfoBooster, Quantity = 1 });
        Add(goal);
        Add(new Panel
        {
            Size = new(960, 330),
            Anchor = Anchor.Bottom,
            Offset = new(0, -400),
            Children = { new AspectGridLayout { Anchor = Anchor.Stretch, Insets = 24, Spacing = new(24, 8), Children = { _rewards.Select(Reward) } } },
        });
        Add(new Button("Play") { Size = new(560, 170), Anchor = Anchor.Bottom, Offset = new(0, -200), Children = { new ReflectionUIAnimated() } });
        Add(new Toy("star", 130) { Anchor = Anchor.BottomLeft, Offset = new(20, -220), Children = { new ScaleAnimator(1.15f) } });
        // A radius of 55 is half of the size of 110, which makes the block a circle.
        Add(new Block(Colour.White) { Size = new(110), Radius = 55, Anchor = Anchor.BottomRight, Offset = new(-20, -230), Children = { new RGBEffect() } });
        // Shown counts from zero, so 1 picks "Home". The negative insets let the bar reach 50
        // beyond the page on both sides.
        Add(new TabBar(("money-bag", "Shop"), ("house", "Home"), ("gear", "Settings")) { Shown = 1, Insets = new Insets(-50, 0), Offset = new(0, 60) });
        // Runs last, once the animation hangs in its button and the button on the page.
        scroll.PlayEnterAnimation();
    }

    private static RewardItem Reward(ItemData data)
    {
        var item = new RewardItem(data);
        // Only the coins get the bonus sign; the others are told false explicitly.
        item.SetBonusIndicator(data.ItemType == ItemType.Coin);
        return item;
    }

    private void BuildStage()
    {
        // Places on the stage are given in pixels, of which 190 make one unit of the 3D world.
        var stage = new Stage(pixelsPerUnit: 190);
        stage.Object.Parent = World;
        stage.PutRays(540, 780, count: 12, length: 5);
        stage.PutCloud(70, 1040, 0.7f);
        stage.PutCloud(1000, 900, 0.7f);
        stage.PutIsland(540, 950, 0.8f);
        stage.PutIsland(750, 500, 0.36f, LevelDifficulty.VeryHard);
        // The stones lead from beside the large island at (540, 950) towards the small one at
        // (750, 500).
        stage.PutStones(new Vector2(800, 750), new Vector2(845, 700), new Vector2(825, 640), count: 2, scale: 0.9f);
        stage.PutFigure(ColorType.Yellow, stage.At(540, 870, 0.3f), 1.4f, Pose.Jump, leans: true);
        // IslandShapes.Top as the height sets these two on the island's surface, left and right of
        // its middle at 540. Their facings, 150 and 210, lie 30 to either side of 180.
        stage.PutFigure(ColorType.Pink, stage.At(310, 970, IslandShapes.Top), 0.56f, facing: 150);
        stage.PutFigure(ColorType.Green, stage.At(760, 990, IslandShapes.Top), 0.56f, facing: 210);
    }
}

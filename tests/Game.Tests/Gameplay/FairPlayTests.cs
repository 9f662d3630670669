/*
 * Guards against outcomes a player would call unfair: lost taps, people counted twice, losses
 * called too early, and people left astray by a blast. Most tests draw a small board and stop the
 * game in mid-move with short waits, because the cases lie between a tap and its end. One plays a
 * shipped level through its real input, and the last asks the path search directly, with a hole of
 * its own.
 */
using System.Numerics;
using System.Text;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Tutorials;

namespace Scurry.Game.Tests.Gameplay;

/// What a player would rightly complain about.
public sealed class FairPlayTests
{
    [Fact]
    public void GoingOnWithEverybodyOnTheWayHomeNeedsNoClock()
    {
        using var level = new PlayedLevel("B.b/R.r", "br", slots: 0);
        level.Game.TimerManager.AddTime(60);
        level.Game.HandleHoleClicked(level.Hole('B'));
        level.Game.HandleHoleClicked(level.Hole('R'));
        // Both groups have been called and no slot exists to stand in, so the level is lost with
        // nobody left to tap for.
        level.Settle();
        Assert.Equal(AdjudicationResultType.OutOfSpaceFail, level.Result);

        level.Game.KeepPlaying();

        Assert.False(level.Game.TimerManager.IsTimerRunning);
    }

    [Fact]
    public void TheSameHastyTapsComeOutTheSame()
    {
        Assert.Equal(Play(luck: 0), Play(luck: 1));

        static string Play(int luck)
        {
            using var level = new PlayedLevel("RB.y/b.r./G.Yg", "rb gy", slots: 1);
            // Drawing a number beforehand shifts every later one. If any choice in play came from
            // this source, the two courses could differ.
            for (; luck > 0; luck--)
                GameLoop.Current.Random.Next();

            var course = new StringBuilder();
            foreach (char hole in "RYGB")
            {
                level.Game.HandleHoleClicked(level.Hole(hole));
                // Twenty steps of 0.05 make one second between taps, so people of several colours
                // are under way at once. The state is noted at each step, which also catches runs
                // that differ only in between.
                for (int i = 0; i < 20; i++)
                {
                    level.Wait(0.05f);
                    course.AppendLine(LevelCommands.DescribeState());
                }
            }

            return course.ToString();
        }
    }

    [Fact]
    public void RunnersDoNotCatchTapsOnTheirHole()
    {
        using var game = new TestGame(ScurryGame.FirstScene);
        Tours.MarkSeen(game, 3);
        LevelCommands.Start(game.Driver, 3);
        game.Driver.Wait(2);
        var level = game.Loop.Scenes.First<GameplayController>()!;
        var hole = level.LevelStateQuery.AllPortals.First(level.LevelStateQuery.HasReachableSuitableStickmen);
        int taps = 0, answers = 0;
        // Counts only answers for the hole that was tapped, so a tap that lands on a neighbour is
        // missing from the sum.
        level.Object.InParents<LevelGenerator>()!.Input.OnHoleClicked += tapped => answers += tapped == hole ? 1 : 0;

        do
        {
            // Nothing else in the loop lets time pass, so the runners get home only because a tap
            // moves the game on.
            LevelCommands.TapHole(game.Driver, hole.GridPosition);
            taps++;
        }
        while (level.LevelStateQuery.GetStickmanCountByState(StickmanState.GoingToHole) > 0);

        // The lower bound makes sure that many taps really fell while people were running. The
        // upper one is checked after the loop and does not end it.
        Assert.InRange(taps, 10, 1000);
        Assert.Equal(taps, answers);
    }

    /// Sixteen red people queue above their box. Were they seated a second time, they would take blue's only slot.
    [Fact]
    public void ThoseWhoHaveABoxDoNotCountTwice()
    {
        using var level = new PlayedLevel("Rrr/.rr/B../b..", "rrrr yb", slots: 1);
        level.Game.HandleHoleClicked(level.Hole('R'));
        // Stops when the first box has all its people promised but most of the sixteen are still
        // under way. Blue's box is behind a yellow one that nobody can fill, so blue needs the
        // slot.
        while (!level.Game.TargetSystem.Columns[0][0].IsFullyAssigned)
            level.Wait(0.02f);

        level.Game.HandleHoleClicked(level.Hole('B'));

        Assert.Equal(GameState.Playing, level.Game.State);
    }

    [Fact]
    public void NobodyIsInAHoleWhenTheLevelIsCalledStuck()
    {
        using var level = new PlayedLevel("Rrbr", "rr b");
        level.Game.HandleHoleClicked(level.Hole('R'));

        // Small steps catch the state right after the verdict. The blue group shuts off the second
        // red one and has no hole, so the level is stuck after one move, and by then all four
        // runners must have finished.
        while (level.Result == null)
            level.Wait(0.02f);

        Assert.Equal(AdjudicationResultType.NoPossibleMoveFail, level.Result);
        Assert.Equal(4, level.Game.LevelStateQuery.GetStickmanCountByState(StickmanState.Finished));
    }

    [Fact]
    public void WhoIsCalledWhileABlastIsTakenBackStillGoesHome()
    {
        using var level = new PlayedLevel("R.r", "r");
        var people = level.Game.LevelStateQuery.AllStickmen;
        ExplosionService.Explode(people[0].Position);
        level.Wait(1);

        ExplosionService.RewindAll();
        // Calls them in the middle of the way back. The two positions taken 0.1 apart show that
        // they are not left standing, and Settle that they get home.
        level.Wait(0.3f);
        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(0.2f);
        var place = people[0].Position;
        level.Wait(0.1f);
        Assert.NotEqual(place, people[0].Position);

        level.Settle();
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    /// They shake their heads while the blast throws them, and while it is taken back.
    [Fact]
    public void WhoIsCalledInVainDuringABlastStandsAsBefore()
    {
        using var level = new PlayedLevel("Rbr/Bbb", "r bbb");
        var person = level.Game.LevelStateQuery.GetStickmenByColor(ColorType.Red)[0];
        // A point one step in front of the face. Comparing it at the end checks place and
        // direction in one go.
        var nose = person.Object.PointToWorld(Vector3.UnitZ);
        level.Game.HandleHoleClicked(level.Hole('R'));
        // The red person is shut in by blue ones, so the call only starts a shake of the head, and
        // the blast strikes before it is over.
        level.Wait(0.1f);
        ExplosionService.Explode(Vector3.Zero);
        level.Wait(1);

        ExplosionService.RewindAll();
        level.Wait(0.5f);
        level.Game.HandleHoleClicked(level.Hole('R'));
        level.Wait(2);

        Assert.Equal(0, Vector3.Distance(nose, person.Object.PointToWorld(Vector3.UnitZ)), 3);
    }

    /// Tubes change to make way when nobody can move.
    [Fact]
    public void ABlastIsTakenBackForThoseWhoseTubeHasShutToo()
    {
        using var level = PlayedLevel.With("Rr../....", "r b", new TubeData { GridPosition = new(4, 0), StartOpen = true });
        var person = level.Game.LevelStateQuery.AllStickmen[^1];
        var place = person.Position;
        // The wide radius reaches the person in the tube as well. The check below proves that they
        // were thrown, without which the last one would hold even if nothing were taken back.
        ExplosionService.Explode(Vector3.Zero, radius: 20);
        level.Wait(1);
        Assert.NotEqual(place, person.Position);

        // Shuts the tube between the blast and its taking back, which is the case at issue.
        level.Obstacle<Tube>().MakeWay();
        ExplosionService.RewindAll();
        level.Wait(1);

        Assert.Equal(place, person.Position);
    }

    /// A hole that remembers from its last search that it was full is not full.
    [Fact]
    public void ACountedHoleCountsAnew()
    {
        using var game = new TestGame();
        var grid = new GridSystem();
        grid.SpawnCells(2, 1);
        var hole = new CountedHole();
        var group = new StickmanGroup();
        var stickman = new SimpleStickman(ColorType.Red);
        group.Add(stickman);
        grid.PlaceItem(hole, new(0, 0));
        grid.PlaceItem(stickman, new(1, 0));
        var paths = new PathfindingService(grid);

        // This search selects the one person, which leaves the hole with room for 1 - 1 = 0. The
        // next two calls succeed only if each search resets the hole before it asks for the room
        // left.
        Assert.Single(paths.FindSuitableStickmen(hole));
        Assert.True(paths.HasSuitableStickmen(hole));
        Assert.Single(paths.FindSuitableStickmen(hole));
    }

    private sealed class CountedHole : Portal
    {
        private int _selected;

        public override IColorProperty ColorProperty { get; } = new SingleColor(ColorType.Red);

        public override int GetMaxSelectionCount() => 1 - _selected;

        public override void ResetSelectionState() => _selected = 0;

        public override void NotifyStickmanSelected(Stickman stickman) => _selected++;

        /// <summary>
        /// Everybody suits, so the count alone can turn people away.
        /// </summary>
        protected override bool IsSuitable(Stickman stickman) => true;
    }
}

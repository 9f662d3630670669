/*
 * Plays small drawn boards and checks how barriers, tubes and trays change as moves are made. Play
 * and Describe turn a drawing into a level: PlayedLevel.Draw places the holes and groups, and the
 * obstacles are added afterwards at the same scale of two cells a letter. A test then taps holes
 * through PlayedLevel, which waits after each tap until everybody has arrived, and Draw turns an
 * obstacle back into a letter that can be compared with the expected one.
 */
using Scurry.Game.Gameplay;
using Barrier = Scurry.Game.Gameplay.Barrier;

namespace Scurry.Game.Tests.Gameplay;

/// Boards are drawn as in PlayedLevel, with these among the holes and people:
///   # = barrier, shut or open      ( ) tube of blue people, shut or open      { the same with purple ones
///   [ blue people in a tray, and * the crate that rises out of it
public sealed class ObstacleRulesTests
{
    /// After each tap the obstacles are drawn again, each state once; a full stop is one that is gone for good.
    /// ! is a lost level, + goes on with it, $ is a win.
    [Theory]
    [InlineData("y#.RYGB/##...../.r.b.g.", "RBGY", "= # . .$", "it opens and shuts until nobody is left outside")]
    [InlineData("y=.RYGB/==...../.r.b.g.", "RB", "# =", "one that starts open shuts first")]
    [InlineData("y#.RYGB/##...../.r.b.g.", "YRY", "# = .", "nobody gets out while it is shut; empty, it stays open")]
    [InlineData(".#.RYGB/##...../.r.b.g.", "RB", "= .", "nobody was ever inside")]
    [InlineData(".=.RYGB/##...../.r.b.g.", "R", ".", "no part of it stays behind")]
    [InlineData("#..RYGB/.#...../.r.b.g.", "RB", "= .", "corners do not join barriers")]
    [InlineData("gbBR=r", "B+R", "#! . .$", "it makes way for good")]
    [InlineData("(.RGBY/....../r.g.y.", "RBG", ") . .", "only an open tube lets people go")]
    [InlineData("(.RGBY/....../r.g.y.", "BRGBY", "( ) ( ( )", "it opens and shuts with the moves alone")]
    [InlineData("({.RBP/....../r.g...", "RB", ") .", "the last of several tubes stays open")]
    [InlineData(").R/r.B", "R+B", "(! ) .$", "all tubes turn round")]
    [InlineData("[.R/r.B", "RB", "[ *$", "the crate comes when its people go")]
    [InlineData("R[r/B.g", "B+R", "*! . .$", "the crate makes way")]
    [InlineData("R[r", "R+R", "[! . .$", "the crate of those who are taken away makes way too")]
    public void ObstaclesChangeOnTheMove(string board, string taps, string course, string why)
    {
        using var level = Play(board);
        var states = new List<string>();
        foreach (char tap in taps)
        {
            // Going on after a loss can set people moving again, so it is settled here; Tap does
            // that by itself.
            if (tap == '+')
            {
                level.Game.KeepPlaying();
                level.Settle();
            }
            else
            {
                level.Tap($"{tap}");
            }

            string result = level.Result switch { null => "", AdjudicationResultType.Success => "$", _ => "!" };
            // Distinct folds obstacles in the same state into one letter, so several barriers that
            // agree give a single sign. On the first board the taps R, B, G and Y give =, #, . and
            // .$, which are joined to "= # . .$".
            states.Add(string.Concat(level.Game.LevelStateQuery.AllObstacles.Select(Draw).Distinct()) + result);
        }

        Assert.True(course == string.Join(' ', states), $"{why}: {string.Join(' ', states)}");
    }

    [Theory]
    [InlineData("(.R", false)]
    [InlineData(").R", true)]
    public void NothingGetsPeopleOutOfAShutTube(string board, bool isOpen)
    {
        using var level = Play(board);
        var (game, blue) = (level.Game, level.Game.LevelStateQuery.AllStickmen[0]);
        // The rainbow lets the red hole take the blue people, so only the state of the tube
        // decides whether there is a move.
        level.Hole('R').SetRainbowMode(true, fromBooster: false);

        Assert.Equal(isOpen, game.LevelStateQuery.HasPossibleMove());
        Assert.Equal(isOpen, new UfoPickupService(game).PickupStickmen(blue, static () => { }));

        level.Wait(5);
        Assert.Equal(isOpen ? "." : "(", $"{Draw(game.LevelStateQuery.AllObstacles[0])}");
    }

    /// The lid opens when the red people have gone. Those in the tube or tray below it have not left.
    [Theory]
    [InlineData("(.R/..../r..B", ')')]
    [InlineData("[.R/..../r..B", '[')]
    public void ALidDoesNotEmptyWhatItHides(string board, char found)
    {
        // The zone is as large as one letter and lies over the tube or tray in the first corner.
        // It asks for 4 people, as many as the red group has.
        using var level = new PlayedLevel(Describe(board, [new ForbiddenZoneData { Size = new(2, 2), RequiredCount = 4 }]));
        level.Tap("R");
        Assert.Equal(found, Draw(level.Game.LevelStateQuery.AllObstacles[0]));

        level.Tap("B");
        Assert.Equal(AdjudicationResultType.Success, level.Result);
    }

    private static PlayedLevel Play(string board) => new(Describe(board, []));

    private static LevelConfig Describe(string board, LevelObjectData[] more)
    {
        // The signs of obstacles become free cells here, because PlayedLevel.Draw makes a group of
        // whatever is neither a dot nor a large letter.
        string drawing = string.Concat(board.Select(static letter => "#=(){[".Contains(letter) ? '.' : letter));
        string people = string.Concat(board.Select(static letter => "()[".Contains(letter) ? 'b' : letter == '{' ? 'p' : letter));
        // Each group gets a column of its own, but only if its hole is on the board. Blue gets one
        // in any case, since a rainbow or the UFO can take blue people without a blue hole. The
        // board "({.RBP/....../r.g..." gives "b p r" and nothing for g.
        string targets = string.Join(' ', people.Where(letter => char.IsLower(letter) && (board.Contains(char.ToUpperInvariant(letter)) || letter == 'b')));
        var level = PlayedLevel.Draw(drawing, targets);
        foreach (var (y, row) in board.Split('/').Index())
        {
            foreach (var (x, letter) in row.Index())
            {
                if (Describe(letter) is not { } obstacle)
                    continue;

                // The sign at x = 1 starts at cell 2, as a group or hole drawn there would.
                obstacle.GridPosition = new(2 * x, 2 * y);
                level.Objects.Add(obstacle);
            }
        }

        level.Objects.AddRange(more);
        return level;
    }

    /// <summary>
    /// Null stands for holes, people and free cells, which PlayedLevel.Draw has dealt with already.
    /// </summary>
    private static ObstacleData? Describe(char letter) => letter switch
    {
        '#' or '=' => new BarrierData { StartOpen = letter == '=' },
        '(' or ')' => new TubeData { Color = ColorType.Blue, StartOpen = letter == ')' },
        '{' => new TubeData { Color = ColorType.Purple },
        '[' => new BoxOutData { Color = ColorType.Blue },
        _ => null,
    };

    /// <summary>
    /// The order of the checks matters: a barrier that does not block can still stand there open,
    /// which is =, and only one that is not in the way either is a full stop. For a tray the crate
    /// is looked for first and then somebody on its cell. Other kinds, such as the forbidden zone,
    /// give a question mark.
    /// </summary>
    private static char Draw(Obstacle obstacle) => obstacle switch
    {
        Barrier barrier => barrier.IsBlocking() ? '#' : barrier.IsInTheWay ? '=' : '.',
        Tube tube => !tube.IsOpen ? '(' : tube.IsInTheWay ? ')' : '.',
        BoxOut box => box.IsInTheWay ? '*' : obstacle.Grid.GetItemAt(obstacle.GridPosition) is Stickman ? '[' : '.',
        _ => '?',
    };
}

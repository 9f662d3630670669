/*
 * Plays one fixed board against boxes of different kinds and checks when each opens, fills and
 * leaves. Play builds the level from a line of targets, Do carries out one action and waits for
 * its end, and Draw writes the columns back in the notation of the input, so that the course can
 * be compared as text. Each colour has one hole, one group of four and usually one box of four,
 * which is why a single tap can empty a column.
 */
using System.Text.RegularExpressions;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Gameplay;

/// Boxes that do not take people at any time. Columns are words, their front first, and a mark may stand before a colour:
///   ? = a hidden box      8 ice of that number      - = a shutter, shut or open
///   & a box tied to the others of its kind, ! when it is full and waits for them
public sealed partial class TargetKindTests
{
    /// A large letter taps a hole, a small one lets the UFO take its people, * gives the next hole a rainbow, and + goes on
    /// after a loss, for which no slots are there. After each of them the boxes are drawn again, a full stop for an empty column.
    [Theory]
    [InlineData("r 8b g y", "RG", ". 4b g y > . b . y", "each who jumps melts the ice in front")]
    [InlineData("r 8b g y", "BR", "r 4b g y > . . g y", "people wait until it breaks")]
    [InlineData("r 8b g y", "rB", ". 4b g y > . . g y", "so does each whom the UFO takes, and ice that breaks lets them in")]
    [InlineData("r g8b y", "RG", ". g8b y > . 8b y", "nothing melts behind the front")]
    [InlineData("r g9b y", "RY", ". g9b y > . gb .", "it breaks everywhere when too few are left")]
    [InlineData("r 15b g y", "R", ". 11b g y", "just enough are left")]
    [InlineData("r 17b g y", "R", ". b g y", "never enough are left")]
    [InlineData("r 0b g y", "B", "r . g y", "no ice at all")]
    [InlineData("r g5b y", "b", "r g y", "who drops onto the ice breaks it")]
    [InlineData("?r g?b y", "GB", "r b y > r . y", "a box in front is no secret, the others show themselves there")]
    [InlineData("r g?b y", "BG", "r g?b y > r . y", "nobody is let into a hidden box")]
    [InlineData("r g?b y", "b", "r g y", "but the UFO knows")]
    [InlineData("r g?b y", "*B", "r g?b y > . . .", "and so does the rainbow")]
    [InlineData("=r g b y", "GBY", "-r . b y > =r . . y > -r . . .", "a shutter turns with each move")]
    [InlineData("=r g b y", "GR", "-r . b y > . . b y", "those who set off as it opens get in")]
    [InlineData("=r g b y", "RG", "-r g b y > . . b y", "the others wait")]
    [InlineData("=r g b y", "RBGY", "-r g b y > . g . y > . . . y > . . . .", "")]
    [InlineData("g-r b=y", "BGR", "g-r =y > -r -y > . =y", "it keeps its state until it is in front")]
    [InlineData("-r g b y", "r", ". g b y", "the UFO gets in")]
    [InlineData("&r &g b y", "RG", "!r &g b y > . . b y", "tied boxes leave together")]
    [InlineData("&r &g &b y", "RBG", "!r &g &b y > !r &g !b y > . . . y", "so do three in a row")]
    [InlineData("b&r y&g", "BRYG", "&r y&g > &r y&g > !r &g > . .", "they come to the front together, too")]
    [InlineData("b&r y&g", "r", "b!r y&g", "the UFO fills them anywhere")]
    [InlineData("r 8b g y", "B+", "r 4b g y > r . g y", "whoever comes back to life breaks the ice")]
    [InlineData("r g?b y", "B+", "r g?b y > r g y", "finds the hidden box")]
    [InlineData("=b r g y", "B+", "-b r g y > . r g y", "and gets through a shutter")]
    public void BoxesOpenInTheirTime(string targets, string taps, string course, string why)
    {
        // Without slots, people who find no open box lose the level at once, which the + cases
        // need. The ice cases follow from 16 people: after R, "17b" would need 13 more while 12
        // are left, so it breaks, but "15b" needs 11 and stays.
        using var level = Play(targets, slots: taps.Contains('+') ? 0 : 4);
        var drawn = new List<string>();
        foreach (char tap in taps)
        {
            Do(level, tap);
            drawn.Add(string.Join(' ', level.Game.TargetSystem.Columns.Select(Draw)));
        }

        Assert.True(course == string.Join(" > ", drawn), $"{why}: {string.Join(" > ", drawn)}");
    }

    private static void Do(PlayedLevel level, char tap)
    {
        // The rainbow is given to all holes, since the next tap may be any of them. The UFO is
        // sent to the first person of the colour and must accept, or the test fails here instead
        // of in the drawing.
        var game = level.Game;
        if (tap == '+')
            game.KeepPlaying();
        else if (tap == '*')
            game.LevelStateQuery.AllPortals.ToList().ForEach(static hole => hole.SetRainbowMode(true, fromBooster: false));
        else if (char.IsUpper(tap))
            game.HandleHoleClicked(level.Hole(tap));
        else
            Assert.True(new UfoPickupService(game).PickupStickmen(game.LevelStateQuery.GetStickmenByColor(PlayedLevel.ColorOf(tap))[0], static () => { }));

        level.Settle();
    }

    private static PlayedLevel Play(string targets, int slots)
    {
        // The empty text makes one empty column, which is replaced below because PlayedLevel.Draw
        // knows only plain boxes.
        var level = PlayedLevel.Draw("RGBY/rgby", "", slots);
        // Each match is one box, its mark in group 1 and its colour in group 2: "g8b" gives a
        // plain green box in front and a blue one behind it with ice of 8.
        level.Targets = [.. targets.Split(' ').Select(static column => Box().Matches(column).Select(static box => (TargetData?)Describe(box.Groups[1].Value, box.Groups[2].Value[0])).ToList())];
        // Tied boxes form one chain in the order of the columns, each referring to the one before:
        // in "&r &g &b y" g refers to r and b to g. The colour serves as the id, so no two tied
        // boxes may share one.
        string? last = null;
        foreach (var tied in level.Targets.SelectMany(static column => column!).OfType<ConnectedTargetData>())
        {
            tied.Id = PlayedLevel.LetterOf(tied.Color).ToString();
            tied.ReferenceIds = last == null ? null : [last];
            last = tied.Id;
        }

        return new PlayedLevel(level);
    }

    /// <summary>
    /// The last case is reached with digits only, because the pattern in Box lets no other mark
    /// through. One group fills any of these boxes, as each takes four.
    /// </summary>
    private static TargetData Describe(string mark, char letter)
    {
        var color = PlayedLevel.ColorOf(letter);
        TargetData box = mark switch
        {
            "" => new SimpleTargetData { Color = color },
            "?" => new HiddenTargetData { Color = color },
            "-" or "=" => new ShutterTargetData { Color = color, StartOpen = mark == "=" },
            "&" => new ConnectedTargetData { Color = color },
            _ => new IceTargetData { Color = color, IceCount = int.Parse(mark) },
        };
        box.Capacity = 4;
        return box;
    }

    /// <summary>
    /// A hidden box that has shown itself and ice that has broken fall through to the empty mark
    /// and look like plain boxes, whereas a shutter keeps its mark in both states. The colour is
    /// written even for a hidden box, so IsColor has to answer truly for it. A colour outside
    /// "rgby" makes First throw.
    /// </summary>
    private static string Draw(IReadOnlyList<Target> column) => column.Count == 0 ? "." : string.Concat(column.Select(static target => target switch
    {
        HiddenTarget { IsHidden: true } => "?",
        IceTarget { IsFrozen: true } ice => $"{ice.RemainingIceCount}",
        ShutterTarget shutter => shutter.IsOpen ? "=" : "-",
        ConnectedTarget => target.ArrivedCount < target.Capacity ? "&" : "!",
        _ => "",
    } + "rgby".First(letter => target.IsColor(PlayedLevel.ColorOf(letter)))));

    [GeneratedRegex(@"(\d+|[?&=-]?)([a-z])")]
    private static partial Regex Box();
}

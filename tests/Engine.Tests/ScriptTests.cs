/*
 * Plays scripts, given as lines, against the test's game through Script.Run. The constructor must
 * first add the script commands to the loop's commands, where a test can add its own, such as say.
 * Run names the script test.txt, so that a fault can be checked for its file and line.
 */
namespace Scurry.Engine.Tests;

public sealed class ScriptTests : TestGame
{
    private readonly StringWriter _output = new();

    public ScriptTests() => Script.AddCommands(Loop.Commands, _output);

    [Fact]
    public void PlaysItsLinesUntilItQuits()
    {
        var taps = new List<PointerEvent>();
        Platform.Input.Pointer += taps.Add;
        string? said = null;
        Loop.Commands.Add("say", "TEXT", (_, words) => said = words.Text(0));

        // A # within quotes belongs to the text, one outside begins a remark. The unknown command
        // after quit would throw if it were reached.
        Run("# a remark", "", "wait 1.5", "tap 540 960", "say \"#1: two words\" # to be heard", "quit", "bogus");

        Assert.Equal(1.5, Time.Now, 0.05);
        Assert.Equal([PointerAction.Down, PointerAction.Up], taps.Select(tap => tap.Action));
        Assert.Equal(new(540, 960), taps[0].Position);
        Assert.Equal("#1: two words", said);
    }

    [Theory]
    [InlineData("jump 3", "no command \"jump\"")]
    [InlineData("tap \"Play\"", "\"Play\" is not on the screen")]
    [InlineData("wait long", "\"long\" is not a number")]
    [InlineData("wait", "missing")]
    public void NamesTheLineAtFault(string line, string fault)
    {
        var error = Assert.Throws<ScriptException>(() => Run("wait 0.1", line));
        Assert.Contains("test.txt, line 2", error.Message);
        Assert.Contains(fault, error.Message);
    }

    private void Run(params string[] lines) => Script.Run(Driver, "test.txt", lines);
}

/*
 * Most tests here start the built scurry.dll as a process of its own and judge it by its exit
 * code, output and errors. Start writes the script into the test's temporary folder and calls Run
 * without a window; Run starts the process, collects both streams and waits for the end. The tests
 * of the default path and of the window's place call the classes directly instead. The folder is
 * made anew for each test case and deleted by Dispose.
 */
using System.Diagnostics;

namespace Scurry.Desktop.Tests;

/// The program as it is started from a shell.
public sealed class ProgramTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-test-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void PlaysAScriptWithoutAWindow()
    {
        string picture = Path.Combine(_folder, "picture.png");
        // The line after quit would be a fault if it were reached, so exit code 0 and empty errors
        // show that the script ended there.
        var (code, output, errors) = Start(["--size", "270x480"], "wait 0.1", $"shot \"{picture}\"", "dump", "quit", "bogus");

        Assert.Equal((0, ""), (code, errors));
        using var bitmap = SkiaSharp.SKBitmap.Decode(picture);
        Assert.Equal((270, 480), (bitmap.Width, bitmap.Height));
        Assert.DoesNotContain("bogus", output);
    }

    [Theory]
    [InlineData("bogus", "line 2: There is no command \"bogus\"")]
    [InlineData("tap \"No such button\"", "line 2: \"No such button\" is not on the screen")]
    [InlineData("shot /no/such/folder/picture.png", "line 2: ")]
    public void AScriptAtFaultEndsWithOne(string line, string message)
    {
        var (code, _, errors) = Start([], "wait 0.1", line);
        Assert.Equal(1, code);
        Assert.Contains(message, errors);
        Assert.Single(errors.TrimEnd().Split('\n'));
    }

    [Theory]
    [InlineData("--size", "3by4")]
    [InlineData("--assets", "/no/such/folder")]
    [InlineData("--scene", "Nowhere")]
    [InlineData("--fly", "high")]
    public void AnOptionAtFaultEndsWithOne(string option, string value)
    {
        // The script is good, so the exit code of 1 can only come from the option.
        var (code, _, errors) = Start([option, value], "wait 0.1");
        Assert.Equal(1, code);
        Assert.Single(errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void WithoutADisplayItSaysWhatToInstall()
    {
        if (!OperatingSystem.IsLinux())
            return;

        // Calls Run itself, since Start would add --headless. The code is 2 here, apart from the 1
        // for faulty scripts and options.
        var (code, _, errors) = Run("--data", _folder);
        Assert.Equal(2, code);
        Assert.Contains("apt-get install", errors);
        Assert.Single(errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void TwoGamesDoNotShareAPlayer()
    {
        // Held by this process until the method ends, so the started game finds the folder taken.
        using var first = new PlayerFolder(Options.Parse(["--data", _folder]));
        var (code, _, errors) = Start(["--data", _folder], "wait 0.1");
        Assert.Equal(1, code);
        Assert.Contains("already running", errors);
    }

    [Fact]
    public void ANewPlayersFilesDoNotLandInTheFolderOneStandsIn()
    {
        if (!OperatingSystem.IsLinux())
            return;

        string? usual = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
        string missing = Path.Combine(_folder, "share");
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", missing);
        // The folder is only named, not created: the default path must lie under it all the same.
        Assert.Equal(Path.Combine(missing, "Scurry"), DataFolder.DefaultPath);
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", usual);
    }

    [Theory]
    [InlineData("700 640", true)]
    [InlineData("1280 720 full-screen", true)]
    [InlineData("540 960 maximized", true)]
    [InlineData("", false)]
    [InlineData("0 0", false)]
    [InlineData("wide", false)]
    public void TheWindowComesBackAsItWasLeft(string kept, bool isUsed)
    {
        var settings = new KeyValueStore(new DataFolder(_folder));
        settings.Set("window", kept);
        var place = WindowPlace.Read(settings);
        Assert.Equal(isUsed, place != null);
        // A place that was read must write back the very same text. Where the text is refused,
        // place is null, nothing is written and the last check holds by itself.
        place?.Write(settings);
        Assert.Equal(kept, settings.GetText("window"));
    }

    private (int Code, string Output, string Errors) Start(string[] options, params string[] script)
    {
        // The name is fixed, so a second Start in one test would overwrite the first script.
        string file = Path.Combine(_folder, "script.txt");
        File.WriteAllLines(file, script);
        return Run(["--headless", "--script", file, .. options]);
    }

    private static (int Code, string Output, string Errors) Run(params string[] words)
    {
        // The words go over as a list, so paths with spaces need no quoting. The dll is expected
        // beside the tests and dotnet on the search path.
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "scurry.dll"), .. words])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // Without these variables the program finds no display, even when the tests run on a
        // desktop.
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        start.Environment.Remove("XDG_RUNTIME_DIR");
        using var process = Process.Start(start)!;
        // Both streams are read at the same time. Read one after the other, a full pipe of errors
        // could block the program while this side still waits for its output to end.
        var errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output, errors.Result);
    }
}

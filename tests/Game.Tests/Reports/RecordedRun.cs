/*
 * Plays levels 1 to 10 against a ReportServer and notes each screen just before a word on it is
 * tapped. Play prepares network, settings and tutorials, starts the game and then goes through the
 * levels, taking the taps on holes from solution files. Levels 2, 3, 5 and 6 leave the straight
 * path to buy, give up or use a booster. Game time moves only by the driver's waits, so the notes
 * of two runs can be compared frame by frame.
 */
using Newtonsoft.Json;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Tests.Tutorials;

namespace Scurry.Game.Tests.Reports;

/// Ten levels from the first start on, played by taps, with a lost one here and there.
internal sealed class RecordedRun : IDisposable
{
    private const int Levels = 10;

    private readonly TestGame _game = new();
    /// <summary>
    /// The frame at which the first level was ready; 0 means not yet set.
    /// </summary>
    private int _start;

    /// What the player read before each tap, and when: in frames since the first level.
    public List<string> Seen { get; } = [];

    private static GameplayController Level => GameLoop.Current.Scenes.First<GameplayController>()!;

    private string Screen => string.Join(" / ", _game.Driver.Texts.Select(static text => text.Text));

    public void Dispose() => _game.Dispose();

    public void Play(ReportServer server)
    {
        // Real requests have to reach the server, and the game must find its address in the
        // settings, so both are in place before the first scene begins.
        _game.Platform.Network = new SocketsHttpHandler();
        _game.Platform.Data.WriteText(BackendSettings.FileName, JsonConvert.SerializeObject(new { hosts = new { backend = server.Listen() } }));
        _game.ExpectError("[ServerTime] Refresh failed");
        _game.ExpectError("[RarodoPayments]");
        // A tutorial that opened in one of these levels would stand in the way of the recorded
        // taps.
        Tours.MarkSeen(_game, [.. Enumerable.Range(1, Levels)]);
        ScurryGame.Begin(_game.Loop, ScurryGame.FirstScene);
        for (int level = 1; level <= Levels; level++)
            Play(level);
    }

    /// The game runs on until the condition holds. The server lives in real time.
    public bool WaitFor(Func<bool> condition)
    {
        // The limit is 20 seconds of real time, however much game time passes. The short sleep
        // gives the server a chance to work between steps.
        var end = DateTime.UtcNow.AddSeconds(20);
        while (!condition() && DateTime.UtcNow < end)
        {
            _game.Driver.Wait(0.1f);
            Thread.Sleep(1);
        }

        return condition();
    }

    private void Play(int level)
    {
        Await(level);
        // The words of the file are separated by white space, and those without a comma are no
        // taps and are dropped.
        var taps = new Queue<string>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Solutions", $"level_{level:D3}.taps"))
            .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(static tap => tap.Contains(',')));
        switch (level)
        {
            case 2:
                // Enough money to play on. The level then continues where it was, so its first tap
                // is taken from the queue for good.
                ServiceLocator.DataManager.SetMoneyGM(1000);
                TapHole(taps.Dequeue());
                Lose();
                Tap("Play on");
                break;
            case 3:
                // The level starts afresh after the loss, so the tap is only peeked at and is
                // played again with the whole solution.
                TapHole(taps.Peek());
                Lose();
                Tap("Close", "Try again");
                Await(level);
                break;
            case 5:
                Script.Run(_game.Driver, "booster", ["booster ExtraSlot"]);
                break;
            case 6:
                TapHole(taps.Peek());
                Lose();
                // This time the money does not suffice and the store opens. Escape leaves it, and
                // the way back leads through the home screen to a fresh start of the level.
                Tap("Play on");
                _game.Driver.Press("Escape");
                _game.Driver.Wait(2);
                Tap("Close", "Home", "Play");
                Await(level);
                break;
        }

        while (taps.TryDequeue(out string? tap))
            TapHole(tap);

        _game.Driver.Wait(3);
        Tap("Continue");
    }

    /// Whatever is new is looked at and closed.
    private void Await(int level)
    {
        Assert.True(_game.Driver.WaitUntil(() => GameInstaller.HasStarted && !ServiceLocator.GameLauncher.IsLaunching
            && ServiceLocator.GameLauncher.CurrentLoadedLevelId == level && ServiceLocator.UIManager.IsActive(UITypes.GamePlayPanel), seconds: 30));
        _start = _start == 0 ? Time.Frame : _start;
        _game.Driver.Wait(2);
        // The search is lazy: "Claim" is looked for only after "Got it!" has been tapped, so a
        // window that appears behind the first is found too.
        foreach (string word in new[] { "Got it!", "Claim" }.Where(word => _game.Driver.Find(word) != null))
            Tap(word);
    }

    private void Lose()
    {
        Level.DebugFail(AdjudicationResultType.OutOfSpaceFail);
        _game.Driver.Wait(2);
    }

    private void TapHole(string cell)
    {
        int[] place = [.. cell.Split(',').Select(int.Parse)];
        LevelCommands.TapHole(_game.Driver, new(place[0], place[1]));
        // Without this pause the level could still count as settled from before the tap, and the
        // wait below would end at once.
        _game.Driver.Wait(0.2f);
        Assert.True(_game.Driver.WaitUntil(static () => Level.State == GameState.GameOver || Level.IsSettled, seconds: 30));
        _game.Driver.Wait(0.2f);
    }

    private void Tap(params string[] words)
    {
        foreach (string word in words)
        {
            Assert.True(_game.Driver.WaitUntil(() => _game.Driver.Find(word) != null, seconds: 5), $"\"{word}\" is not among {Screen}");
            // Noted before the tap, since the tap changes the screen.
            Seen.Add($"{Time.Frame - _start}: {Screen}");
            _game.Driver.Tap(word);
            _game.Driver.Wait(2);
        }
    }
}

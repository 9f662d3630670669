/*
 * Plays several visits of one player and throws a GameFault as soon as a promise is broken. Each
 * visit wins some levels, lets hours pass, taps about and must then find a way into a level. The
 * running game, its save folder and the time belong together: a kill copies the folder, starts a
 * new game on the copy and carries the time over. Each started game reports given items to Note,
 * whose record outlives the games.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.ManyGames;

/// Some days of a player whom all live events want something from, and who taps whatever there is. Hours pass between
/// two taps, and the game is killed in the middle of things. The player always gets into the next level, and no prize is
/// paid twice or lost.
internal sealed class RandomDays
{
    private const int Visits = 6;
    private const int MostTapsToPlay = 120;

    /// What leads on, for who only wants to play.
    private static readonly string[] _onwards = ["CLAIM", "Claim", "Let's go!", "CONTINUE", "Continue", "Got it!", "Great!", "Play", "Close", "Home"];

    private readonly Random _random;
    /// <summary>
    /// Belongs to the player and not to a game, so a prize paid before a kill and again after it is
    /// noticed.
    /// </summary>
    private readonly HashSet<string> _paid = [];
    private DateTimeOffset _now = new(2026, 1, 20, 9, 0, 0, TimeSpan.Zero);
    private string _folder = Directory.CreateTempSubdirectory("scurry-days-").FullName;
    private TestGame _game;

    private RandomDays(int seed)
    {
        _random = new Random(seed);
        _game = Start();
        ServiceLocator.GameLauncher.LevelLoader.SetPlayerLevel(_random.Next(8, 45));
    }

    private Driver Driver => _game.Driver;

    public static void Play(int seed)
    {
        var days = new RandomDays(seed);
        try
        {
            for (int visit = 0; visit < Visits; visit++)
                days.Visit();
        }
        finally
        {
            days._game.Dispose();
            Directory.Delete(days._folder, recursive: true);
        }
    }

    private void Visit()
    {
        Script.Run(Driver, "levels", Enumerable.Repeat("win", _random.Next(5)));
        if (_random.Next(4) == 0)
            GameplayEvents.PublishLevelFail();

        // One time in three up to a week, 168 hours, goes by; otherwise less than five hours.
        Pass(_random.Next(3) == 0 ? 24 * 7 * _random.NextDouble() : 5 * _random.NextDouble());
        Home.Open().Forget();
        for (int taps = _random.Next(40); taps > 0; taps--)
        {
            TapAnything();
            Driver.Wait(1.5f * _random.NextSingle());
            // Between one hour back and 29 hours on: a draw of 0.01 gives -0.7 hours, so the clock
            // can also be set back.
            if (_random.Next(30) == 0)
                Pass(30 * _random.NextDouble() - 1);

            if (_random.Next(25) == 0)
                Kill();
        }

        PlayOn();
    }

    private void TapAnything()
    {
        ScreenText[] buttons = [.. Driver.Texts.Where(static text => text.IsButton)];
        // Escape in one of twelve turns, then a random point in one of six or when no button is
        // shown, else the middle of a button. The last condition holds for any value and only
        // names the place.
        if (_random.Next(12) == 0)
            Driver.Press("Escape");
        else if (buttons.Length == 0 || _random.Next(6) == 0)
            Driver.Tap(_random.Next(1080), _random.Next(1920));
        else if (buttons[_random.Next(buttons.Length)].Centre is var place)
            Driver.Tap(place.X, place.Y);
    }

    /// From wherever the taps have led.
    private void PlayOn()
    {
        Script.Run(Driver, "hearts", ["give FullHeart 1"]);
        if (MenuManager.instance == null)
            Home.Open().Forget();

        for (int taps = 0; !IsInLevel(_game); taps++)
        {
            if (taps == MostTapsToPlay)
                throw new GameFault($"No way into a level from {string.Join(" | ", Driver.Texts.Select(static text => text.Text))}");

            // Three taps of four take the first word of the list that is on the screen, so its
            // order decides. The fourth is a random one, which gets out of screens where those
            // words lead in a circle.
            if (taps % 4 < 3 && _onwards.FirstOrDefault(text => Driver.Find(text) != null) is { } button)
                Driver.Tap(button);
            else
                TapAnything();

            Driver.Wait(0.5f);
        }
    }

    private void Pass(double hours)
    {
        _now += TimeSpan.FromHours(hours);
        _game.Clock.Advance(TimeSpan.FromHours(hours));
        Driver.Wait(0.1f);
    }

    /// Only what is on the disk is left: all that the player had, and what was on its way.
    private void Kill()
    {
        // The copy is made while the game still runs, so nothing that it might write while being
        // disposed of gets in.
        string left = Directory.CreateTempSubdirectory("scurry-days-").FullName;
        foreach (string file in Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(left, Path.GetRelativePath(_folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        int coins = ServiceLocator.DataManager.Money;
        _now = _game.Clock.GetUtcNow();
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
        _folder = left;
        _game = Start();
        if (ServiceLocator.DataManager.Money < coins)
            throw new GameFault($"{coins} coins before the game was killed, {ServiceLocator.DataManager.Money} after");
    }

    private static bool IsInLevel(TestGame game) => game.Loop.Scenes.First<GameplayController>() != null;

    private TestGame Start()
    {
        var game = new TestGame(ScurryGame.FirstScene, _random.Next(), _folder, start: _now, liveEvents: true);
        // Asks the local game, as _game is still unset or the killed one at this point.
        if (!game.Driver.WaitUntil(() => MenuManager.instance != null || IsInLevel(game), seconds: 30))
            throw new GameFault("The game does not start again.");

        GiverService.OnItemGiven.Listen(Note);
        return game;
    }

    /// Everything that can be claimed once has a source of its own in its event.
    private void Note(ItemData item, string source)
    {
        var record = ServiceLocator.DataManager.PlayerSaveDataStorage;
        // The event's id keeps the same step of a later event apart. Sources with no such prefix
        // give null and are not checked.
        string? claim = source.StartsWith("battlepass_", StringComparison.Ordinal) ? $"{ServiceLocator.BattlePassManager.GetCurrentBattlePassId()} {source}"
            : source.StartsWith("weekly_quest_", StringComparison.Ordinal) ? $"{record.WeeklyEvent.EventId} {source}"
            : source.StartsWith("meteor_hunt", StringComparison.Ordinal) ? $"{record.MeteorHuntSaveData.EventID} {source}"
            : null;
        // One claim may bring several kinds of items, so the kind is part of the key.
        if (claim != null && !_paid.Add($"{claim} {item.ItemType}"))
            throw new GameFault($"Paid twice: {claim}, {item.Quantity} {item.ItemType}");
    }
}

using Scurry.Game.App;
using Scurry.Game.Events.BattlePass;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Events;

/// A player in the short seasons of a battle pass, who can leave and come back at another time.
internal sealed class PassGame : IDisposable
{
    /// Three tiers of a hundred. Each has a free prize of coins, the golden ones bring hearts and boosters.
    public const string Template = """
        "-1": { "ID": -1, "IsActive": true, "ActivatedLevel": 5, "StartDate": "2020-01-01T00:00:00Z", "EndDate": "2099-12-31T23:59:59Z",
          "ExpPerLevel": [10, 20, 30], "ExcessXpCoinMultiplier": 1.5, "Levels": [
            { "RequiredPoints": 100, "FreeItem": { "Items": [{ "ItemType": 10, "Quantity": 100 }] }, "PremiumItem": { "Items": [{ "ItemType": 100, "Quantity": 8 }] } },
            { "RequiredPoints": 100, "FreeItem": { "Items": [{ "ItemType": 10, "Quantity": 50 }, null] }, "PremiumItem": { "Items": [{ "ItemType": 40, "Quantity": 2 }] } },
            { "RequiredPoints": 100, "PremiumItem": { "Items": [{ "ItemType": 50, "Quantity": 1 }] } }] }
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-pass-").FullName;
    private readonly OwnAssets _assets = new();

    public PassGame(string start = "2026-03-10T12:00:00Z", string seasons = Template)
    {
        _assets.Write("RemoteConfig/battle_pass_data.json", $$"""{ "BattlePasses": { {{seasons}} } }""");
        Game = Start(start);
    }

    public TestGame Game { get; private set; }

    public static BattlePassManager Pass => ServiceLocator.BattlePassManager;

    public static DataManager Player => ServiceLocator.DataManager;

    public static Dictionary<int, BattlePassPlayerData> Joined => Player.PlayerSaveDataStorage.BattlePassStorage.BattlePasses;

    /// Closes the game, as a kill would, and opens it again.
    public void Restart(string start)
    {
        Game.Dispose();
        Game = Start(start);
    }

    /// The game stays open.
    public void WaitUntil(string time)
    {
        Game.Clock.Advance(DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture) - Game.Clock.GetUtcNow());
        Game.Driver.Wait(4);
    }

    /// The player comes to the menu.
    public void OpenMenu(int level = 5)
    {
        Player.level = level;
        var opening = Home.Open();
        Assert.True(Game.Driver.WaitUntil(() => opening.IsCompleted, seconds: 5));
        Game.Driver.Wait(2);
    }

    /// One tap after the other, each as soon as the words are there.
    public void Tap(params string[] words)
    {
        foreach (string word in words)
        {
            Assert.True(Game.Driver.WaitUntil(() => Game.Driver.Find(word) != null, seconds: 8), $"\"{word}\" is not among {string.Join(" / ", Game.Driver.Texts.Select(static text => text.Text))}");
            Game.Driver.Wait(1);
            Game.Driver.Tap(word);
        }

        Game.Driver.Wait(1);
    }

    public void Dispose()
    {
        Game.Dispose();
        _assets.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private TestGame Start(string time)
    {
        var game = new TestGame(ScurryGame.FirstScene, data: _folder, assets: _assets.Folder, start: DateTimeOffset.Parse(time, System.Globalization.CultureInfo.InvariantCulture));
        Assert.True(game.Driver.WaitUntil(static () => GameInstaller.HasStarted, seconds: 10));
        return game;
    }
}

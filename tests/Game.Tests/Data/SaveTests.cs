using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

public sealed class SaveTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-save-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void AFreshStartHasCoinsAndBoosters()
    {
        using var game = new StartedGame(_folder);
        var record = game.Data.PlayerSaveDataStorage;

        Assert.Equal((1, 150, true, false), (record.Level, record.Currency, record.IsStartCurrency, record.NoAds));
        Assert.Equal((2, 2, 2), (record.UfoBooster, record.RainbowBooster, record.ExtraSlotBooster));
        Assert.True(game.Data.sound);
        Assert.True(Guid.TryParse(record.Name["Player".Length..], out _));
    }

    [Fact]
    public void TheNextStartFindsEverything()
    {
        using (var game = new StartedGame(_folder))
        {
            game.Data.SetMoney(70);
            game.Data.level = 12;
            game.Data.PlayerSaveDataStorage.winStreak = 3;
            game.Data.PlayerSaveDataStorage.WeeklyEvent.InitializeEvent("spring", "a", "b", 2);
            game.Data.SetSound(false);
        }

        using (var game = new StartedGame(_folder))
        {
            var record = game.Data.PlayerSaveDataStorage;
            Assert.Equal((220, 12, 3), (record.Currency, record.Level, record.winStreak));
            Assert.Equal(2, record.WeeklyEvent.StageProgressList.Count);
            Assert.Equal((false, true), (game.Data.sound, game.Data.vibration));
        }
    }
}

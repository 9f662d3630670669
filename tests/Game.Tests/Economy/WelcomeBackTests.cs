/*
 * Plays a player's absence as several games started one after another on the same save folder,
 * each with its clock a number of days after a fixed noon. Start ends the running game and begins
 * level 1 in the next; OpenMenu goes to the home screen, where the gift pops up by itself. Data
 * and Save look up the game that runs at the moment, so they have to be asked again after each
 * Start. The tests check which gift is due, that it is paid once, and what a wrong clock does to
 * it.
 */
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Tests.Economy;

public sealed class WelcomeBackTests : IDisposable
{
    private static readonly DateTimeOffset _today = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-back-").FullName;
    private TestGame? _game;

    private static DataManager Data => ServiceLocator.DataManager;

    private static WelcomeBackSaveData Save => Data.PlayerSaveDataStorage.WelcomeBack;

    private static bool IsShown => ServiceLocator.UIManager.IsActive(UITypes.WelcomeBackPopup);

    public void Dispose()
    {
        // The game goes first, since it works in the folder that is deleted next. It is null if a
        // test fails before its first Start.
        _game?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// A gift taken yesterday with a cooldown counts from the end of that.
    [Theory]
    [InlineData(2.99, 99, 0, -1)]
    [InlineData(3, 99, 0, 0)]
    [InlineData(8, 99, 0, 1)]
    [InlineData(100, 99, 0, 2)]
    [InlineData(7, 9, 7, -1)]
    [InlineData(7, 10, 7, 0)]
    [InlineData(7, 5, 7, -1)]
    [InlineData(8, 99, -1e9f, 1)]
    public void TheLongestAbsenceReachedDecides(double daysAway, double daysSinceClaim, float cooldown, int segment)
    {
        Start(daysAfterToday: 0);
        Data.level = 20;
        // Returning on day 7 after a claim 9 days earlier with a cooldown of 7 leaves 2 days, too
        // few for a gift; 10 days earlier leaves 3, which is segment 0. A cooldown of -1e9 days
        // lies outside what a DateTime can add, and has to count like none.
        Save.LastClaimDate = DateTexts.Write(_today.UtcDateTime.AddDays(daysAway - daysSinceClaim));
        Save.LastClaimCooldownDays = cooldown;
        _game!.Driver.Wait(16);
        // The 16 seconds make up for those just played. Without them the row with 3 days would
        // fall short of the limit.
        Start(daysAway, seconds: 16);
        Assert.Equal((segment >= 0, segment), WelcomeBackService.CheckEligibility());
    }

    [Fact]
    public void TheGiftWaitsUntilItIsTakenOnce()
    {
        Start(daysAfterToday: 0);
        Data.level = 20;
        _game!.Driver.Wait(16);
        // Day 4 earns the gift, which stays untaken while the game runs on. Day 5 is only one day
        // of absence, so the popup can come only from the claim still pending.
        for (int day = 4; day < 6; day++)
        {
            Start(day);
            OpenMenu();
            Assert.True(IsShown);
            _game!.Driver.Wait(20);
        }

        int coins = Data.Money;
        _game!.Driver.Tap("Claim");
        // The second tap comes before the popup has closed and must not pay another 200.
        _game.Driver.Tap("Claim");
        Assert.Equal((coins + 200, false), (Data.Money, WelcomeBackService.HasPendingClaim()));
        Assert.True(ServiceLocator.HealthSystem.IsUnlimitedHealthActive());
        _game.Driver.Wait(4);
        Assert.False(IsShown);

        Start(daysAfterToday: 5.1);
        OpenMenu();
        Assert.Equal((coins + 200, false), (Data.Money, IsShown));
    }

    [Fact]
    public void AGiftThatIsNoLongerOnOfferKeepsNothingBack()
    {
        Start(daysAfterToday: 0);
        // No gift can be found for segment 7, and one day away earns no new one. The menu has to
        // drop the mark, or it would stay pending for good.
        WelcomeBackService.MarkPendingClaim(7);
        Start(daysAfterToday: 1);
        OpenMenu();
        Assert.Equal((false, false), (IsShown, WelcomeBackService.HasPendingClaim()));
    }

    [Fact]
    public void GapsInTheListOfGiftsAreSkipped()
    {
        Start(daysAfterToday: 0);
        _game!.Driver.Wait(16);
        Start(daysAfterToday: 4);
        RemoteConfig.Init("""{ "data": { "keys": ["welcome_back_config"], "values": ["{ IsActive: true, Segments: [null, { Items: [null, { ItemType: 10, Quantity: 7 }] }] }"] } }""");
        // Init brings in the new settings; without this, the ones already parsed could still be
        // used.
        JsonController.Invalidate("welcome_back_config");
        OpenMenu();
        int coins = Data.Money;
        _game!.Driver.Tap("Claim");
        Assert.Equal(coins + 7, Data.Money);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(-2, true)]
    [InlineData(90, false)]
    public void SettingTheClockBackMakesGiftsRest(double minutes, bool isCheating)
    {
        Start(daysAfterToday: 0);
        _game!.Driver.Wait(16);
        // Two minutes back is noticed; standing still or jumping 90 minutes ahead is not held
        // against the player. The 3 minutes added below bring -2 to +1, past the latest time seen,
        // and the mark goes.
        _game.Clock.Advance(TimeSpan.FromMinutes(minutes));
        _game.Driver.Wait(16);
        Assert.Equal(isCheating, Save.IsTimeCheater);

        // It has caught up: a clock that was only put right costs nobody a gift.
        _game.Clock.Advance(TimeSpan.FromMinutes(3));
        _game.Driver.Wait(16);
        Assert.False(Save.IsTimeCheater);
    }

    /// The clock of this machine is 40 minutes ahead, now and always. The server knows the right time.
    [Fact]
    public void WhoseClockIsWrongGetsGiftsAllTheSame()
    {
        Start(daysAfterToday: 0);
        // The time is worked out for each request, so the server stays 40 minutes behind a clock
        // that runs on. Drift is server minus machine, hence -40.
        LocalBackend.Current.Answer("/v3/time", _ => new { time = _game!.Clock.GetUtcNow().AddMinutes(-40).ToUnixTimeMilliseconds() });
        _game!.Driver.Wait(16);
        ServerTimev2.RefreshAsync().Forget();
        _game.Driver.Wait(31);
        Assert.Equal(-40, ServerTimev2.Drift.TotalMinutes, 1);
        Assert.False(Save.IsTimeCheater);
    }

    private void Start(double daysAfterToday, double seconds = 0)
    {
        _game?.Dispose();
        // For example, 5.1 days after the first of March at noon is the sixth at 14:24 UTC.
        _game = new TestGame(ScurryGame.FirstScene, data: _folder, start: _today.AddDays(daysAfterToday).AddSeconds(seconds));
        LevelCommands.Start(_game.Driver, 1);
    }

    private void OpenMenu()
    {
        // Nobody awaits the opening; the two seconds give the menu and its popup time to appear.
        Home.Open().Forget();
        _game!.Driver.Wait(2);
    }
}

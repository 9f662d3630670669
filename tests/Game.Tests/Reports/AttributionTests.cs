/*
 * Feeds revenue, adverts and play time to a started game and checks which milestones an
 * attribution partner is told. The partner is a Listener, which enters itself into Partners when
 * it is made, so each test that uses one makes it after the game and before the action it is to
 * hear. Tests of several sessions give each StartedGame the same folder, through which counters
 * and settings pass from one session to the next.
 */
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Tests.Data;

namespace Scurry.Game.Tests.Reports;

/// What attribution hears of a player.
public sealed class AttributionTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("scurry-attribution-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// A jump over several milestones tells the highest alone: 12 dollars gives Revenue_10, without
    /// Revenue_1 or Revenue_2. Below one dollar nothing is told, yet the lifetime revenue grows all
    /// the same.
    /// </summary>
    [Theory]
    [InlineData(0.8f, "")]
    [InlineData(1, "Revenue_1")]
    [InlineData(4.9f, "Revenue_2")]
    [InlineData(12, "Revenue_10")]
    public void AnAdvertIsWorthWhatWasPaid(float dollars, string told)
    {
        using var game = new StartedGame();
        var partner = new Listener();
        LtvManager.GetInstance().UpdateRevenue(dollars);
        Assert.Equal((told, dollars), (partner.Told, LtvManager.GetInstance().LifeTimeRevenue));
    }

    [Fact]
    public void MilestonesComeWithTheAdvertAfterThem()
    {
        using var game = new StartedGame();
        var partner = new Listener();
        for (int i = 0; i < 10; i++)
            TavrinEventUtils.GetInstance().SendInterstitialEvents();

        Assert.Empty(partner.Told);
        // The tenth advert is silent. It is the eleventh call that tells FullScreenWatched_10.
        TavrinEventUtils.GetInstance().SendInterstitialEvents();
        Assert.Equal("FullScreenWatched_10", partner.Told);
    }

    [Fact]
    public void EachSessionCountsItsOwnAdverts()
    {
        for (int session = 1; session <= 2; session++)
        {
            using var game = new StartedGame(_folder);
            TavrinEventUtils.GetInstance().SendRewardedEvents();
            // The counter of the session is 1 both times, while the total is kept in the folder
            // and goes from 1 to 2.
            Assert.Equal((1, session), (game.Platform.Settings.GetInt("rarodo_session_TV_rewarded_watch_Counter"), MetaDataUtils.GetInstance().GetTotalRewardedCount()));
        }
    }

    [Fact]
    public void TheServerMakesRulesOfItsOwn()
    {
        const string Open = """{"internal_config":{"dynamic_events_enabled":true}}""";
        // The last three entries, a condition cut short, a token of null and an entry of null,
        // must be passed over without stopping the rules before them.
        const string Rules = """
            [{"token":"first","condition":"newSession && ltv < 1","unique":false},
             {"token":"once","condition":"ltv >= 1","unique":true},
             {"token":"always","condition":"ltv >= 1 && totalInterstitialCount == 0","unique":false},
             {"token":"never","condition":"ltv >="},
             {"token":null}, null]
            """;
        var network = new TestNetwork();
        network.Answer("/v3/open", Open);
        network.Answer("/v3/event/retrieve", Rules);
        // Revenue goes to 0.9 and then 1.1 in the first session, so the second call alone meets
        // ltv >= 1. The next session begins at the stored 1.1, so both calls tell "always", while
        // the unique rule stays used up.
        foreach (string expected in new[] { "once always", "always always" })
        {
            using var game = new StartedGame(_folder, network: network);
            var partner = new Listener();
            LtvManager.GetInstance().UpdateRevenue(0.9f);
            LtvManager.GetInstance().UpdateRevenue(0.2f);
            Assert.Equal(expected, partner.Told);
        }
    }

    [Fact]
    public void TimeIsCountedOnlyWhileTheGameIsInFront()
    {
        // Whatever somebody has written there, it begins at the first milestone.
        File.WriteAllText(Path.Combine(_folder, "settings-store.json"), """{ "TV_PlayTime_Counter_v2": "-5" }""");
        using (var game = new StartedGame(_folder))
        {
            game.Driver.Wait(20 * 60);
            // Without focus the next twenty minutes must add nothing.
            game.Platform.HasFocus = false;
            game.Driver.Wait(20 * 60);
        }

        using (var game = new StartedGame(_folder))
        {
            var partner = new Listener();
            // Twenty minutes are stored, so nine more make 29 and the two after them pass 30.
            game.Driver.Wait(9 * 60);
            Assert.Empty(partner.Told);
            game.Driver.Wait(2 * 60);
            Assert.Equal("Timespend_30", partner.Told);
        }
    }

    /// Remembers what it is told from now on.
    private sealed class Listener : IPartner
    {
        private readonly List<string> _told = [];

        public Listener() => Partners.Add(this);

        public PartnerKind Kind => PartnerKind.Attribution;

        public string Told => string.Join(' ', _told);

        public void Track(string what, IReadOnlyDictionary<string, string> values) => _told.Add(what);
    }
}

/*
 * Runs the game's social services for an hour against a network that drops, delays, cuts and
 * garbles answers, to show that callers still get exactly one ending and the stored profile stays
 * whole. AskSomething picks a question and notes it in _asked, and its callbacks count the endings
 * there. Storm sits between the game and its usual network and picks the weather for each request.
 * Both draw from one seeded Random, so a seed stands for one course of events.
 */
using System.Net;
using System.Text;
using Newtonsoft.Json.Linq;
using Scurry.Game.RarodoSocial;

namespace Scurry.Game.Tests.Social;

/// An hour with a server out of its mind.
public sealed class StormTests : IDisposable
{
    private readonly SocialGame _game = new();
    /// <summary>
    /// A question is known by its index here, so entries are replaced in place and never removed.
    /// </summary>
    private readonly List<(string Name, int Endings)> _asked = [];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void EverybodyIsAnsweredOnceAndTheProfileStays(int seed)
    {
        _game.Init();
        // Saved before the storm begins, so there is a known profile to compare with at the end.
        SocialGame.Client.UpdatePlayer(new Player { playerName = "Robin", profilePicture = "7-5" }, null, null, null);
        var known = SocialGame.Client.GetPlayer();
        _game.ExpectError("<");

        var random = new Random(seed);
        _game.Platform.Network = new Storm(random) { InnerHandler = _game.Network };
        var board = new Leaderboard(3);
        TournamentManager.Init(null);
        // 360 rounds of 10 seconds make the hour.
        for (int i = 0; i < 360; i++)
        {
            AskSomething(random, board);
            _game.Driver.Wait(10);
        }

        // Gives answers delayed in the last rounds time to arrive; without it they would count as
        // missing.
        _game.Driver.Wait(Storm.LongestWait);
        // Fails for a question left at 0 as well as for one that was answered twice.
        Assert.DoesNotContain(_asked, static question => question.Endings != 1);

        // Read from the store, because that is what the next start of the game would find.
        var player = SocialDataStore.Load<Player>("SocialDataStorePlayerDataStoreKey")!;
        Assert.Equal((known.socialId, "Robin", "7-5"), (player.socialId, player.playerName, player.profilePicture));
        Assert.True(TournamentManager.GetTournaments() is null or { Count: <= 3 });
    }

    private void AskSomething(Random random, Leaderboard board)
    {
        // The index the next question will get. Rounds that ask nothing countable add no entry, so
        // the following round uses the same number.
        int number = _asked.Count;
        switch (random.Next(9))
        {
            case 0:
                // Has to come before the call: the callback may run inside it, and End needs the
                // entry to be there. The same goes for the other cases.
                Expect("update");
                SocialGame.Client.UpdatePlayer(new Player { playerName = "Robin", profilePicture = "7-5" }, End, EndWith, EndWith);
                break;
            case 1:
                Expect("other player");
                // A new name for each question, since a player already fetched would be answered
                // from memory.
                SocialGame.Client.GetPlayer($"somebody {number}", _ => End(), EndWith, EndWith);
                break;
            case 2:
                Expect("team");
                EndAfter(TeamManager.GetTeam("t1"));
                break;
            case 3:
                Expect("teams");
                EndAfter(TeamManager.Search("owl"));
                break;
            case 4:
                Expect("inbox");
                EndAfter(InboxManager.GetInbox());
                break;
            case 5:
                Expect("honours");
                HonorWall.GetHonors(_ => End(), EndWith);
                break;
            case 6:
                board.Init(null, null);
                break;
            case 7:
                Expect("score");
                // Also asked while the board has not been started; the refusal then counts as the
                // one ending.
                board.AddScore(1, _ => End(), EndWith);
                break;
            default:
                // Until the tournaments have been read there may be none with this id, and then
                // the round asks nothing.
                if (TournamentManager.GetTournamentById(1) is { } tournament)
                {
                    tournament.Join(null, null);
                    Expect("tournament score");
                    tournament.AddScore(1, End, EndWith);
                }

                break;
        }

        void Expect(string name) => _asked.Add((name, 0));

        void End() => _asked[number] = (_asked[number].Name, _asked[number].Endings + 1);

        void EndWith(string reason) => End();

        async void EndAfter(Task asking)
        {
            // A task that fails never gets to End and leaves its question at 0, so these calls
            // must finish normally even when the request does not.
            await asking;
            End();
        }
    }

    /// Lets some answers pass, and does all that can happen to the others.
    private sealed class Storm(Random random) : DelegatingHandler
    {
        public const float LongestWait = 60;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // One in ten each: 0 drops the line, 1 and 2 delay the request, 3 to 7 change the
            // text, 8 changes the status and 9 lets all pass.
            int weather = random.Next(10);
            if (weather == 0)
                throw new HttpRequestException("The line is dead.");

            if (weather <= 2)
                await Wait.RealSeconds(LongestWait * random.NextSingle(), cancellationToken);

            var response = await base.SendAsync(request, cancellationToken);
            string text = await response.Content.ReadAsStringAsync(cancellationToken);
            response.Content = new StringContent(Change(text, weather), Encoding.UTF8, "application/json");
            // The upper bound is exclusive, so this gives 200 to 599, and a good body may come
            // with a bad status or the reverse.
            if (weather == 8)
                response.StatusCode = (HttpStatusCode)random.Next(200, 600);

            return response;
        }

        private string Change(string text, int weather) => weather switch
        {
            3 => text[..random.Next(text.Length + 1)],
            4 => "",
            5 => new string(' ', 200_000) + text,
            6 => MixUp(text),
            7 => "[null,{}]",
            _ => text,
        };

        /// One value is of a kind that nobody expects there.
        private string MixUp(string text)
        {
            // Returns the text as it is when there is nothing to swap: no text, a bare value, or a
            // container without values such as {}. The values are copied to an array first,
            // because Replace changes the tree they are read from.
            if (text.Length == 0 || JToken.Parse(text) is not JContainer whole || whole.Descendants().OfType<JValue>().ToArray() is not { Length: > 0 } values)
                return text;

            // {"score":5} becomes {"score":[1]} or {"score":{}}. The root is a container, so a
            // value always has a parent in which it can be replaced.
            values[random.Next(values.Length)].Replace(random.Next(2) == 0 ? new JArray(1) : new JObject());
            return whole.ToString();
        }
    }
}

/*
 * Answers the team war questions from one table of scores, which is kept per war, phase and
 * player. The constructor registers the handlers; add_score writes to the table, while State and
 * Ranking read it through Of. Team totals aren't stored but summed from the players who are in the
 * team at that moment, so a score leaves the total when its player leaves. The enemy is made up
 * and has a fixed score in each phase.
 */
using System.Globalization;

namespace Scurry.SocialServer;

/// Every team is at war with nobody in particular.
public sealed class TeamWars
{
    private const int Phases = 3;

    private readonly Dictionary<(string War, int Phase, Player Player), long> _scores = [];

    public TeamWars(SocialServer server)
    {
        server.On("/team_war/state", State);
        // A null phase makes Of take all phases. With 5 points in phase 1 and 7 in phase 2, a
        // player shows 12 here and 7 in phase_ranking for phase 2.
        server.On("/team_war/ranking", question => Ranking(question, server, phase: null));
        server.On("/team_war/phase_ranking", question => Ranking(question, server, question.Number("phase")));
        server.On("/team_war/add_score", question =>
        {
            // Refuses a player without a team before the score is written, not just when State
            // asks again below.
            Teams.Own(question, Role.Member);
            var key = (question.Text("team_war_id"), question.Number("phase"), question.Asker);
            _scores[key] = _scores.GetValueOrDefault(key) + question.Amount("score");
            return State(question);
        });
    }

    /// <summary>
    /// The dates are counted from the present at each call, so any war asked about began a day ago
    /// and ends in two days. A phase without entries sums to 0.
    /// </summary>
    private object State(Question question)
    {
        var team = Teams.Own(question, Role.Member);
        return new
        {
            state = new
            {
                end_date = DateTime.UtcNow.AddDays(2).ToString("s", CultureInfo.InvariantCulture),
                phase_1_start_date = DateTime.UtcNow.AddDays(-1).ToString("s", CultureInfo.InvariantCulture),
                my_team_id = team.TeamId,
                enemy_team_id = "t0",
                outcome = "unfinished",
                phases = Enumerable.Range(1, Phases).Select(phase => new
                {
                    phase,
                    mine = new { team_id = team.TeamId, phase_score = Of(question.Text("team_war_id"), phase, team).Sum(static entry => entry.Value) },
                    enemy = new { team_id = "t0", phase_score = 10 * phase },
                }),
            },
        };
    }

    /// <summary>
    /// When phase is null the entry's own phase is compared with itself, which lets each one
    /// through.
    /// </summary>
    private IEnumerable<KeyValuePair<(string War, int Phase, Player Player), long>> Of(string war, int? phase, Team team) =>
        _scores.Where(entry => entry.Key.War == war && (phase ?? entry.Key.Phase) == entry.Key.Phase && team.IsInTeam(entry.Key.Player));

    private object Ranking(Question question, SocialServer server, int? phase)
    {
        // With a team_id any team can be looked at, and an unknown id is refused by Find; without
        // one the asker needs a team.
        var team = (string?)question.Body["team_id"] is { } id ? server.Teams.Find(id) : Teams.Own(question, Role.Member);
        var board = Of(question.Text("team_war_id"), phase, team)
            .GroupBy(static entry => entry.Key.Player, static entry => entry.Value)
            .Select(static scores => new { social_id = scores.Key.SocialId, score = scores.Sum() })
            .OrderByDescending(static entry => entry.score);
        return new { ranking = new { board } };
    }
}

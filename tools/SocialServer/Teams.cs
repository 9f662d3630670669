/*
 * Keeps the teams and their members in memory and answers the team questions. Handlers that change
 * membership go through OnChange, which runs the change and then posts the news to the chat; the
 * others are registered on the server directly. Own checks the asker's rights and Target finds the
 * member who is meant, and both throw a Refusal instead of returning null. Membership is held
 * twice, as an entry in TeamMembers and as Player.Team, and the two have to change together: a
 * pending request has the entry but doesn't set Player.Team.
 */
using System.Net;
using Newtonsoft.Json;

namespace Scurry.SocialServer;

/// <summary>
/// The order carries meaning: rights are compared with &gt;=, and Move steps through the numbers 0
/// to 3. A new role has to go in at its rank.
/// </summary>
public enum Role
{
    Requested,
    Member,
    Coleader,
    Leader,
}

public sealed class Member(Player player, Team team, Role role) : Written
{
    [JsonIgnore]
    public Player Player { get; } = player;

    public object PlayerInfo => Player.Card;

    public Role Role { get; set; } = role;

    public string SocialId => Player.SocialId;

    /// <summary>
    /// Just the id is kept, because the team lists its members and a reference back would make a
    /// circle in the JSON.
    /// </summary>
    public string TeamId { get; } = team.TeamId;

    public List<Stat> Stats => Player.Stats;

    public int Helps { get; set; }

    public int Score { get; set; }
}

public sealed class Team(string teamId) : Written
{
    public string TeamId { get; } = teamId;

    public string Name { get; set; } = "";

    public string Description { get; set; } = "";

    public int Badge { get; set; }

    public int Capacity { get; set; }

    public int RequiredLevel { get; set; }

    /// 1 asks before it lets anybody in.
    public int TeamType { get; set; }

    public int ServerId { get; } = 1;

    /// <summary>
    /// Players who have only asked to join are not counted, so they take up no place in Capacity.
    /// </summary>
    public int Size => TeamMembers.Count(static member => member.Role != Role.Requested);

    public int OnlineCount => Size;

    public string Country { get; } = "";

    public List<Member> TeamMembers { get; } = [];

    /// <summary>
    /// Not sent as it is; TeamStat gives clients the same stats in another shape.
    /// </summary>
    [JsonIgnore]
    public List<Stat> Stats { get; } = [];

    public object TeamStat => new
    {
        previous_stats = Array.Empty<object>(),
        current_stats = Stats.Select(static stat => new { id = stat.Name, name = stat.Name, value = stat.Value, goal = 100 }),
    };

    public bool IsInTeam(Player player) => TeamMembers.Exists(member => member.Player == player && member.Role != Role.Requested);
}

/// Who plays with whom.
public sealed class Teams
{
    private readonly List<Team> _teams = [];

    private readonly SocialServer _server;

    public Teams(SocialServer server)
    {
        _server = server;
        server.On("/team/suggest", question => _teams.FindAll(team => team.Size < team.Capacity));
        server.On("/team/search", question => _teams.FindAll(team => team.Name.Contains(question.Text("search"), StringComparison.OrdinalIgnoreCase)));
        server.On("/team/detail", question => Find(question.Text("team_id")));
        server.On("/team/create", Create);
        server.On("/team/update", question => Describe(Own(question, Role.Coleader), question));
        OnChange("/team/join", "join_request", question => Join(question.Asker, Find(question.Text("team_id"))));
        // Remove's arguments are evaluated from left to right, so Own has proved membership before
        // anything is taken out.
        OnChange("/team/leave", "member_left", static question => Remove(Own(question, Role.Member), question.Asker));
        OnChange("/team/promote_member", "member_role_updated", static question => Move(question, 1));
        OnChange("/team/demote_member", "member_role_updated", static question => Move(question, -1));
        OnChange("/team/kick_member", "kick", static question => Remove(Own(question, Role.Coleader), Target(question, Role.Member).Player));
        OnChange("/team/accept", "join_accept", Accept);
        OnChange("/team/reject", "join_reject", static question => Remove(Own(question, Role.Coleader), Target(question, Role.Requested).Player));
        server.On("/team/join_requests", static question => Own(question, Role.Coleader).TeamMembers.FindAll(static member => member.Role == Role.Requested));
        server.On("/team/player_join_requests", question => _teams.SelectMany(static team => team.TeamMembers).Where(member => member.Player == question.Asker && member.Role == Role.Requested));
        // Rewrites the question into the form that update_stat takes, so both paths end in
        // ChangeStat: an incr_val of 5 becomes op "incr" with val 5.
        server.On("/team/stat/increment", static question =>
        {
            question.Body["op"] = "incr";
            question.Body["val"] = question.Number("incr_val");
            return ChangeStat(question);
        });
        server.On("/team/update_stat", ChangeStat);
        server.On("/team/top_stat", TopStat);
    }

    public Team Find(string teamId) => _teams.Find(team => team.TeamId == teamId) ?? throw new Refusal(404, "No such team", HttpStatusCode.NotFound);

    /// An open team lets everybody in, the other kind writes the name down.
    public static Team Join(Player player, Team team)
    {
        // The second test catches a player whose request is still pending: Team is null then, but
        // the entry is there already. Requests to several different teams are possible.
        if (player.Team != null || team.TeamMembers.Exists(member => member.Player == player))
            throw new Refusal(12, "Already in a team", HttpStatusCode.Conflict);

        // A team of 50 with 50 members refuses, and a player whose level equals RequiredLevel gets
        // in.
        if (team.Size >= team.Capacity || player.Level < team.RequiredLevel)
            throw new Refusal(13, "This team is not for you", HttpStatusCode.Forbidden);

        // Type 0 makes a full member at once. With any other type Player.Team stays null until
        // Accept sets it.
        bool isOpen = team.TeamType == 0;
        team.TeamMembers.Add(new Member(player, team, isOpen ? Role.Member : Role.Requested));
        player.Team = isOpen ? team : null;
        return team;
    }

    /// <summary>
    /// Returns the asker's own team if he has at least the given role there. A leader (3) passes
    /// where Coleader (2) is asked; a pending request (0) passes nowhere, as its player has no Team
    /// through it.
    /// </summary>
    public static Team Own(Question question, Role least)
    {
        var team = question.Asker.Team ?? throw new Refusal(14, "Not in a team", HttpStatusCode.Forbidden);
        return team.TeamMembers.Exists(member => member.Player == question.Asker && member.Role >= least)
            ? team
            : throw new Refusal(15, "Only leaders may do that", HttpStatusCode.Forbidden);
    }

    /// The team's chat hears of it, and so does the player whom it is about.
    private void OnChange(string path, string kind, Func<Question, Team> change) => _server.On(path, question =>
    {
        var actor = question.Asker;
        // Without target_social_id the news is about the asker himself.
        var target = question.Body["target_social_id"] is { } other ? _server.Players.Find((string)other!) : actor;
        // Must be read before the change, since Remove deletes the entry and clears Player.Team. A
        // member who leaves is then reported with old role Member and new role Requested, which
        // also stands for not being in the team.
        Role? oldRole = actor.Team?.TeamMembers.Find(member => member.Player == target)?.Role;
        // A Refusal thrown here skips the posts below, so the chat hears only of changes that were
        // made.
        var team = change(question);

        // Nobody has to agree when an open team is joined.
        bool isLetIn = path == "/team/join" && team.TeamType == 0;
        // A join to an open team is told as join_accept with an empty actor; a join to another
        // kind stays a join_request from the player.
        string what = isLetIn ? "join_accept" : kind;
        var news = new
        {
            social_id = isLetIn ? "" : actor.SocialId,
            player_name = isLetIn ? "" : actor.PlayerName,
            profile_picture = isLetIn ? "" : actor.ProfilePicture,
            target_social_id = target.SocialId,
            target_player_name = target.PlayerName,
            target_profile_picture = target.ProfilePicture,
            team_id = team.TeamId,
            old_role = oldRole ?? Role.Requested,
            new_role = team.TeamMembers.Find(member => member.Player == target)?.Role ?? Role.Requested,
        };
        _server.Chat.Post($"team_{team.TeamId}", actor, what, news);
        // When target and actor are the same, the post to the team is enough.
        if (target != actor)
            _server.Chat.Post($"player_{target.SocialId}", actor, what, news);

        return team;
    });

    private static Team Remove(Team team, Player player)
    {
        team.TeamMembers.RemoveAll(member => member.Player == player);
        // Cleared only if it is this team. A player who asked t1, then joined t2 and is now
        // rejected by t1 has to stay in t2.
        player.Team = player.Team == team ? null : player.Team;
        return team;
    }

    /// <summary>
    /// Call Own first: it makes sure that Asker.Team isn't null, which is taken for granted here.
    /// </summary>
    private static Member Target(Question question, Role least) =>
        question.Asker.Team!.TeamMembers.Find(member => member.SocialId == question.Text("target_social_id") && member.Role >= least)
        ?? throw new Refusal(16, "Nobody of that name is here", HttpStatusCode.NotFound);

    private static Team Accept(Question question)
    {
        var team = Own(question, Role.Coleader);
        var newcomer = Target(question, Role.Requested);
        // Both steps are needed: the role makes the newcomer count in Size and IsInTeam, and
        // Player.Team lets Own find the team for him.
        newcomer.Role = Role.Member;
        newcomer.Player.Team = team;
        return team;
    }

    private static Team Move(Question question, int steps)
    {
        var team = Own(question, Role.Leader);
        var member = Target(question, Role.Member);
        // Kept between Member (1) and Leader (3). A coleader who is promoted becomes leader, a
        // leader stays one, and a demoted member stays a member instead of sliding back to
        // Requested.
        member.Role = (Role)Math.Clamp((int)member.Role + steps, (int)Role.Member, (int)Role.Leader);
        return team;
    }

    private static Team ChangeStat(Question question)
    {
        var team = Own(question, Role.Member);
        Stat.Change(team.Stats, question);
        return team;
    }

    /// <summary>
    /// Shared by create and update. Each field is replaced from the question, and none is merged
    /// with its old value.
    /// </summary>
    private static Team Describe(Team team, Question question)
    {
        team.Name = question.Text("name");
        team.Description = question.Text("description");
        team.Badge = question.Number("badge");
        team.Capacity = question.Number("capacity");
        team.RequiredLevel = question.Number("required_level");
        team.TeamType = question.Number("team_type");
        return team;
    }

    private Team Create(Question question)
    {
        if (question.Asker.Team != null)
            throw new Refusal(12, "Already in a team", HttpStatusCode.Conflict);

        // Compares exactly, so names that differ in case count as different, although the search
        // ignores case.
        if (_teams.Exists(team => team.Name == question.Text("name")))
            throw new Refusal(11, "The name is taken", HttpStatusCode.Conflict);

        // Ids count up from t1. They stay unique because teams are never taken out of the list,
        // even when the last member leaves; removing one would make the next id collide.
        var team = Describe(new Team($"t{_teams.Count + 1}"), question);
        // The founder starts as leader, so that somebody passes the Leader check in Move.
        team.TeamMembers.Add(new Member(question.Asker, team, Role.Leader));
        question.Asker.Team = team;
        _teams.Add(team);
        return team;
    }

    private object TopStat(Question question)
    {
        // Sorted before the limit is applied, so the cut drops the lowest values.
        string name = question.Text("stat_meta_id");
        return _teams
            .Select(team => new { name, stat_meta_id = name, schedule_id = 1, dimension = "all", value = Stat.ValueIn(team.Stats, name), team })
            .OrderByDescending(static entry => entry.value)
            .Take(question.Number("limit"));
    }
}

namespace Scurry.Game.RarodoSocial;

/// Somebody in a team, or who would like to be.
public sealed class TeamMember
{
    public string id = "";
    public string name = "";
    public int score;
    public int helps;
    public TeamMemberRole role;
    public int badge;
    public string profilePicture = "";
    public int status;
    public long level;
    public bool isOnline;
    public long lastSeen;
    public List<MemberStat> stats = [];
}

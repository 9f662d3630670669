/*
 * Lists honours and grants them to the asker, with the server calling both handlers under its
 * lock. The list is shared by all players, and each grant adds an entry, even for an id the player
 * already has.
 */
namespace Scurry.SocialServer;

/// Who has achieved what.
public sealed class Honours
{
    private readonly List<(int Id, Player Player, long At)> _granted = [];

    public Honours(SocialServer server)
    {
        server.On("/honorwall", _ => _granted.Select(static honour => new
        {
            id = honour.Id,
            name = $"Honour {honour.Id}",
            description = "",
            social_id = honour.Player.SocialId,
            player_name = honour.Player.PlayerName,
            unlocked_at = honour.At,
        }));
        server.On("/honorwall/grant", question =>
        {
            _granted.Add((question.Number("id"), question.Asker, DateTimeOffset.UtcNow.ToUnixTimeSeconds()));
            return null;
        });
    }
}

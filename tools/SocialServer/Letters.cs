/*
 * Holds the letters of all players in one list: Send adds to it, and the handlers, which the
 * server calls under its lock, show or remove the asker's own.
 */
using System.Globalization;

namespace Scurry.SocialServer;

/// Each player's inbox. A letter that has been read is gone.
public sealed class Letters
{
    private readonly List<(int Id, Player To, Player From, string Text, DateTime At)> _letters = [];
    private int _sent;

    public Letters(SocialServer server)
    {
        server.On("/inbox/get", question => new
        {
            items = _letters.Where(letter => letter.To == question.Asker).Select(static letter => new
            {
                id = letter.Id,
                owner_social_id = letter.To.SocialId,
                sender_social_id = letter.From.SocialId,
                sender_player_info = letter.From.Card,
                metadata = letter.Text,
                created_at = letter.At.ToString("s", CultureInfo.InvariantCulture),
            }),
        });
        // An id is given once, so at most one letter goes, and marking it again is refused.
        server.On("/inbox/mark_as_read", question =>
            _letters.RemoveAll(letter => letter.To == question.Asker && letter.Id == question.Number("id")) == 0 ? throw new Refusal(1005, "No such letter") : null);
    }

    /// <summary>
    /// Takes no lock itself, so the caller must hold server.One. Ids begin at 1.
    /// </summary>
    public void Send(Player from, Player to, string text) => _letters.Add((++_sent, to, from, text, DateTime.UtcNow));
}

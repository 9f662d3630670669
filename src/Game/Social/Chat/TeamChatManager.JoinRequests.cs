/*
 * Makes chat entries out of the team's open join requests, for leaders and co-leaders only.
 * GetJoinRequestsInParallel supplies them to a history page, while RefreshJoinRequestsAsync brings
 * the entries already in _messages in line with the requests now pending.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial.Chat;

/// Leaders see at the end of the chat who wants to join. The server keeps no messages for that.
public sealed partial class TeamChatManager
{
    private static JoinRequestMessage JoinRequestOf(TeamMember requester)
    {
        // The time is part of the ID, so the same person gets another ID at each fetch. Compare
        // entries by RequestingSocialId, as the refresh does.
        long now = Platform.Current.Clock.GetUtcNow().UtcTicks;
        return new JoinRequestMessage
        {
            ID = $"join_request_{requester.id}_{now}",
            RequestingSocialId = requester.id,
            RequestingPlayerName = requester.name,
            RequestingProfilePicture = requester.profilePicture,
            CreatedAt = now,
            UpdatedAt = now,
            Sender = new TeamMember { id = requester.id, name = requester.name },
        };
    }

    private async Task<List<JoinRequestMessage>> GetJoinRequestsInParallel()
    {
        try
        {
            var team = await TeamManager.GetTeam(_teamId);
            if (string.IsNullOrEmpty(team.id) || !IsLeader(team))
                return [];

            return (await team.GetJoinRequestsAsync()).ConvertAll(JoinRequestOf);
        }
        catch (Exception e)
        {
            RarodoLog.LogError(Tag, $"Error fetching join requests: {e.Message}");
            // An empty list lets the history appear without the requests.
            return [];
        }
    }

    private async Task RefreshJoinRequestsAsync()
    {
        try
        {
            var team = await TeamManager.GetTeam(_teamId);
            // Ends in the log below, and the entries shown stay as they are.
            if (string.IsNullOrEmpty(team.id))
                throw new InvalidDataException("The team can't be read");

            if (_socialId.Length == 0 || !IsLeader(team))
                return;

            // Asked where failures show: nobody has left only because the server is silent.
            var pending = await TeamService.GetJoinRequestsAsync();
            // The chat may have been disposed during the waits above, and must not be changed or
            // raise news after that.
            if (_isDisposed)
                return;

            // A copy, because _messages changes during the loops. With A and B shown and B and C
            // pending, A is removed, C is added and announced, and B keeps its entry.
            var shown = _messages.OfType<JoinRequestMessage>().ToList();
            foreach (var gone in shown.Where(entry => !pending.Exists(requester => requester.id == entry.RequestingSocialId)))
                Remove(gone);

            foreach (var requester in pending.Where(requester => !shown.Exists(entry => entry.RequestingSocialId == requester.id)))
            {
                var entry = JoinRequestOf(requester);
                entry.Sender!.profilePicture = requester.profilePicture;
                _messages.Add(entry);
                OnNewMessage.Raise(entry);
            }

            // New entries were added at the end, so the order is restored once after both loops.
            SortJoinRequests();
        }
        catch (Exception e)
        {
            RarodoLog.LogError(_channelId, $"Error refreshing join requests: {e.Message}");
        }
    }

    /// <summary>
    /// Somebody who is not in the team has no role here, which matches neither and gives false.
    /// </summary>
    private bool IsLeader(Team team) =>
        team.GetTeamMembers().Find(member => member.id == _socialId)?.role is TeamMemberRole.COLEADER or TeamMemberRole.LEADER;
}

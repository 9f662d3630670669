/*
 * A base for classes that send team requests: it binds the general sending in GenericResponseOps
 * to the team timeout and to TeamOperationException, and adds a health check.
 */
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Sends what teams ask for.
public abstract class TeamOps : GenericResponseOps
{
    private const string Tag = "TEAM";

    /// Throws a TeamOperationException that tells what the server has said.
    protected static Task<T?> MakeRequestAsync<T>(string url, object data) => MakeRequestAsync<T>(
        url,
        data,
        RemoteConfig.GetInt("team_base_timeout", 30),
        static message => new TeamOperationException(message),
        static request =>
        {
            // The error body has the same shape as for tournaments. Its message and code go into
            // the exception with the response code and the raw text; a missing message becomes "".
            var reason = TournamentErrorResponse.Read(request.Text);
            return new TeamOperationException(reason.Message ?? "", reason.ErrorCode, request.ResponseCode, request.Text);
        });

    /// Whether the server is there at all.
    public static async Task<bool> IsServerHealthyAsync()
    {
        // Reports an unsuccessful result as false, but an exception from sending reaches the
        // caller.
        var request = await BackendClient.Send(new HttpRequestMessage(HttpMethod.Get, Endpoints.HealthCheckEp), RemoteConfig.GetInt("team_health_check_timeout", 5));
        bool isHealthy = request.Result == RequestResult.Success;
        if (isHealthy)
            RarodoLog.Log(Tag, $"Server is healthy: {request.Text}");
        else
            RarodoLog.LogError(Tag, $"Server health check failed: {request.Error}");

        return isHealthy;
    }
}

/*
 * Builds a link to the report page and has the platform open it. Each public method names its type
 * and puts its ids into a query; Report then checks the main id, opens the page and sends an
 * analytics event. BuildReportUrl adds the type and a token made from the own user and profile.
 */
using System.Net;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.RarodoSocial.Chat;

namespace Scurry.Game.RarodoSocial;

/// Opens the page on which players tell what is wrong with another player, a team or a message.
public static class ReportManager
{
    public static void ReportPlayer(string? targetSocialId) => Report("player", nameof(targetSocialId), targetSocialId, $"target_social_id={Escape(targetSocialId)}");

    public static void ReportTeam(string? targetTeamId) => Report("team", nameof(targetTeamId), targetTeamId, $"team_id={Escape(targetTeamId)}");

    public static void ReportMessage(string? messageId, string? channel) =>
        Report("message", nameof(messageId), messageId, $"message_id={Escape(messageId)}&channel={Escape(channel)}");

    private static void Report(string type, string idName, string? id, string query)
    {
        // Read before the check because both events carry it: "player_report_null_id" for a
        // missing id, "player_reported" after the link was opened.
        int level = MonitoringUtils.GetInstance().CurrentLevel.level;
        if (string.IsNullOrEmpty(id))
        {
            Rarodo.Event($"{type}_report_null_id", level);
            RarodoLog.LogError(nameof(ReportManager), $"{idName} is null or empty");
            return;
        }

        Platform.Current.OpenLink(BuildReportUrl(type, query));
        Rarodo.Event($"{type}_reported", level);
    }

    /// The token tells the page who reports.
    private static string BuildReportUrl(string type, string extraQuery)
    {
        var core = RarodoCore.Instance!;
        string page = BackendSettings.Current.Url("report", "/report_server/report", RemoteConfig.GetBool("rarodo_report_dev_enabled", false));
        string token = JwtHelper.GenerateJwtToken(core.userId, core.gameID, core.gameSecret, Social.Instance.GetPlayer().socialId);
        return $"{page}?{extraQuery}&type={type}&token={token}";
    }

    /// <summary>
    /// Callers build the query before Report checks the id, so null has to pass here and becomes
    /// empty text. Escaping keeps a text such as "a&amp;b" one value, "a%26b".
    /// </summary>
    private static string Escape(string? text) => WebUtility.UrlEncode(text) ?? "";
}

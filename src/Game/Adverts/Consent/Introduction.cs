/*
 * Passes the player's id, tag and consent answers to the analytics partner and the crash reporter.
 * It depends on analytics being present: without it, only the crash reporter's absence is noted
 * and nothing else happens.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// At the start, analytics and crash reports learn who plays and whether they may know.
internal static class Introduction
{
    public static void Make()
    {
        if (!Partners.Has(PartnerKind.Analytics))
        {
            RarodoLog.OnCrashReporterUnavailable("there is no analytics, and nobody was introduced");
            return;
        }

        // Not awaited, so the steps below don't wait for the partner's id.
        TellServer().Forget();
        if (RarodoCore.Instance is not { } core)
            return;

        RarodoLog.Reporter?.SetUser(core.userId);
        if (RemoteConfig.GetTag() is { Length: > 0 } tag)
            RarodoLog.LogCustomKey("user_tag", tag);

        // Answers that are still null are not passed on, which leaves the partner's and the
        // reporter's own setting as it was.
        var answers = ConsentAnswers.Current;
        if (RemoteConfig.GetBool("consent_mode_v2_enabled", false) && answers.Analytics is { } mayAnalyse)
            Partners.Tell(PartnerKind.Analytics, "SetAnalyticsConsent", new KeyValuePair<string, string>("value", mayAnalyse.ToString(CultureInfo.InvariantCulture)));

        if (answers.CrashReports is { } mayReport)
            RarodoLog.Reporter?.SetEnabled(mayReport);
    }

    /// So that it can tell that both mean the same player.
    private static async Task TellServer()
    {
        string id = await Partners.GetPlayerId(PartnerKind.Analytics);
        // An empty id would link nothing, so no event is sent.
        if (id.Length > 0)
            Rarodo.Event("rarodo_firebase_user_id", -1, Params.New().SetSecret("firebaseId", id));
    }
}

/*
 * Gathers who is speaking, and from which device and session, into one flat object and packs it
 * for the services. Request types derive from BaseData and add their own fields; FillBaseData
 * copies the present state of RarodoCore, the platform and the clock into them before they are
 * serialized. RarodoData then carries that JSON as a text inside a second JSON object, beside the
 * session it belongs to. Filling needs a started RarodoCore, whose eventOrder counter the
 * envelopes share.
 */
using System.Runtime.InteropServices;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// Who is speaking: the fields that begin every request to the publisher's services.
public class BaseData
{
    public string platform = "android";
    public string? idfa;
    public string? idfv;
    public string? bundle;
    public string? lang;
    public string? app_version;
    public string? build_number;
    public string? device_cpu_arch;
    public string? os_version;
    public string? sdk_version;
    public string? vosk_version;
    public string? device_model;
    public string? user_tag;
    public long create_date;
    public long session_id;
    public long real_session_id;
    public float real_time_since_start_up;
    public long first_install_time;
    public long install_time;
    public string timezone_offset = "";
    public string? user_id;
    public string? rarodo_id;
    public string consent_status = "";
    public int order;
    public List<MirrorData>? mirror_data;
    public string adid = "";
    public string network_name = "";
    public string campaign_name = "";
    public string adgroup_name = "";
    public string creative_name = "";
    public double ua_cost;
    public string? locale;

    /// Takes the next order number, so that envelopes can be put in a row again.
    public void FillBaseData(long sessionID)
    {
        // Returning here leaves the fields at their initial values and spends no order number.
        if (RarodoCore.Instance is not { } core)
        {
            Log.Info("The services have not started; the request goes out without its envelope.");
            return;
        }

        var device = Platform.Current;
        bundle = RarodoCore.Bundle;
        idfa = core.idfa;
        idfv = core.idfv;
        app_version = device.Version;
        build_number = core.buildNumber;
        device_cpu_arch = DeviceTexts.Architecture(RuntimeInformation.ProcessArchitecture.ToString(), Environment.Is64BitProcess);
        lang = DeviceTexts.Language(device.Locale);
        user_tag = RemoteConfig.GetTag();
        os_version = device.OperatingSystem;
        sdk_version = vosk_version = VersionCheckUtils.GetInstance().KitVersion;
        device_model = core.deviceModel;
        create_date = Utils.Timestamp();
        session_id = sessionID;
        real_session_id = core.realSessionId;
        real_time_since_start_up = (float)Time.UnscaledNow;
        first_install_time = core.firstInstallTime;
        install_time = core.installTime;
        user_id = rarodo_id = core.userId;
        consent_status = core.consentStatus;
        mirror_data = core.mirrorData ?? [];
        adid = core.adid;
        (network_name, campaign_name, adgroup_name, creative_name) = (core.networkName, core.campaignName, core.adGroupName, core.creativeName);
        ua_cost = core.uaCost;
        // The envelope takes the old value and leaves one more for the next: with eventOrder at 7
        // it carries 7 and the counter stands at 8. Filling the same object twice therefore spends
        // two numbers.
        order = core.eventOrder++;
        locale = device.Locale.Name;
        timezone_offset = DeviceTexts.Offset(device.Clock.LocalTimeZone.GetUtcOffset(device.Clock.GetUtcNow()));
    }
}

public sealed class MirrorData
{
    public string? key;
    public string? value;
}

public sealed class SessionData : BaseData
{
    public long start_time = Utils.Timestamp();
    public long end_time;

    public static SessionData Begin()
    {
        // The start time, set on construction, doubles as the session's id, so session_id equals
        // start_time here.
        var session = new SessionData();
        session.FillBaseData(session.start_time);
        return session;
    }
}

/// What the services of the publisher's own kit expect around a request.
internal sealed class RarodoData
{
    /// <summary>
    /// JSON held as a text: it is escaped when the wrapper is serialized, and the reader has to
    /// parse it a second time.
    /// </summary>
    public string data { get; init; } = "";

    public long current_session_id { get; init; }

    /// <summary>
    /// Wrap leaves this and is_fail false; EventQueue sets them for events that are sent again
    /// after a failed try.
    /// </summary>
    public bool is_offline { get; init; }

    public bool is_fail { get; init; }

    public static string Wrap(BaseData request)
    {
        // Needs a started core, since Instance is used unchecked. The same number goes out twice:
        // as session_id within data and as current_session_id beside it.
        long session = RarodoCore.Instance!.GetCurrentSession().start_time;
        request.FillBaseData(session);
        return JsonConvert.SerializeObject(new RarodoData { data = JsonConvert.SerializeObject(request), current_session_id = session });
    }
}

using Scurry.Game.Adverts;

namespace Scurry.Game.App;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// What the server says when the game opens.
public sealed class OpenResponse
{
    public InternalConfig? internal_config;
    public AdConfig? ad_config;

    /// Which players are offered which adverts.
    public SegmentConfig? segment_config;
    public string? remote_config_json;
}

public sealed class InternalConfig
{
    /// The server keeps a copy of the save.
    public bool storage_remote_enabled;
    public bool ads_disabled;

    /// The server has rules about what attribution hears of.
    public bool dynamic_events_enabled;
}

public sealed class AdConfig
{
    /// Every step of an advert is reported.
    public bool ad_callback_logs;

    /// Three units instead of one, from the dearest to the cheapest.
    public bool bidfloor_enabled;
    public bool bidfloor_int_enabled;
    public bool bidfloor_rw_enabled;
    public bool bidfloor_test_flow_enabled;
    public PostbidAdunitsConfig? postbid_interstitial;
    public PostbidAdunitsConfig? postbid_rewarded;
    public List<MirrorData?>? parameters;

    /// Parts as they are written between the commas, also empty ones.
    public List<string> GetList(string key, List<string> otherwise) =>
        parameters?.Find(entry => entry?.key == key)?.value is { } value ? [.. value.Split(',')] : otherwise;
}

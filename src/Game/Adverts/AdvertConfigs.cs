namespace Scurry.Game.Adverts;

#pragma warning disable IDE1006 // The names are the keys of the remote values.

/// Adverts between a lost level and the next try.
public sealed class VoskAdsInterstitialFailConfig
{
    public bool vosk_interstitial_fail_enabled;
    public int vosk_ads_interstitial_fail_first_level_to_display = 10;
    public int vosk_ads_interstitial_fail_level_frequency = 2;
    public int vosk_ads_interstitial_fail_first_int_display_after_start = 60;

    /// -1: no cap.
    public int vosk_ads_interstitial_fail_max_count_per_day = 28;
    public int vosk_ads_interstitial_cooldown_seconds_between_win_and_fail_interstitial = 60;
}

/// Extra time for a watched advert.
public sealed class VoskEgoRewardedConfig
{
    public bool vosk_ego_rewarded_enabled;
    public int vosk_ego_rewarded_first_level_to_display = 62;
    public int vosk_ego_rewarded_seconds_granted = 15;

    /// -1: no cap.
    public int vosk_ego_rewarded_daily_cap = 10;
}

/// A booster for a watched advert.
public sealed class VoskBoosterRewardedConfig
{
    public bool vosk_booster_rewarded_enabled;
    public int vosk_booster_rewarded_first_level_to_display = 15;
    public int vosk_booster_rewarded_booster_granted = 1;
    public bool vosk_booster_rewarded_per_booster_cap;
    public int vosk_booster_rewarded_daily_cap = 3;

    /// By the number of the booster kind.
    public List<int> vosk_booster_rewarded_daily_caps_per_booster = [3, 3, 3];
    public bool vosk_booster_rewarded_show_remaining_text = true;
    public bool vosk_booster_rewarded_hide_remaining_text_when_full;
    public bool vosk_booster_rewarded_hide_for_no_ads_buyers = true;
    public bool vosk_booster_rewarded_show_hint_icon = true;
}

/*
 * Lets developers change what the player owns and the clock the game goes by. Most entries hand
 * straight on to the service that holds the value, so they take effect at once. The booster counts
 * work in two steps: their setters only keep a wish in a private field, and SetBoosters writes the
 * wishes to the save record, stores it and tells the listeners. Changes made directly on Record
 * need a call to Save afterwards.
 */
using System.ComponentModel;
using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// What the player has, and the time they live in.
public sealed partial class DebugOptions
{
    /// <summary>
    /// Null means that no count was entered since the last SetBoosters, which is not the same as a
    /// wish for 0.
    /// </summary>
    private int? _extraSlotCount;
    private int? _rainbowCount;
    private int? _ufoCount;

    [Category("Game"), Sort(0)]
    public void ResetGame()
    {
        // The data is reset before Home opens, so that Home is built from the fresh state.
        ServiceLocator.DataManager.ResetGameData();
        ShowGame();
        Home.Open().Forget();
    }

    [Category("Game"), Sort(1)]
    public string BuildVersion => Platform.Current.Version;

    /// <summary>
    /// Shows an empty text while there is no RarodoCore instance. Having no Sort place, it comes
    /// after the placed entries of its category.
    /// </summary>
    [Category("Game")]
    public string IDFA => RarodoCore.Instance?.idfa ?? "";

    [Category("Game")]
    public string RarodoID => RarodoCore.Instance?.userId ?? "";

    [Category("Game")]
    public int HoursToAdd { get; set; }

    /// 0 brings the true time back.
    [Category("Game")]
    public void AddHours()
    {
        // Replaces the shift and doesn't add to it: with 5 entered, two presses still give 5 hours
        // ahead. A negative number moves the clock back.
        ServerTimev2.Ahead = TimeSpan.FromHours(HoursToAdd);
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"It is {ServerTimev2.NowUtc:yyyy-MM-dd HH:mm} now"));
    }

    [Category("Health"), Sort(0)]
    public void AddHeart() => ServiceLocator.HealthSystem.GainHealth(resetCooldown: false);

    [Category("Health"), Sort(1)]
    public void RemoveHeart()
    {
        var hearts = ServiceLocator.HealthSystem;
        // A heart is taken only from a player who has one to lose: nothing happens at 0 or while
        // health is unlimited.
        if (!hearts.IsUnlimitedHealthActive() && hearts.GetCurrentHealth() > 0)
            hearts.LoseHealth(resetCooldown: true);
    }

    [Category("Health"), Sort(2), DisplayName("Minutes")]
    public int MinutesToAdd { get; set; } = 1;

    [Category("Health"), Sort(3)]
    public void AddInfiniteHealth() => ServiceLocator.HealthSystem.AddInfiniteHealth(MinutesToAdd);

    [Category("Health"), Sort(4)]
    public void ResetInfiniteHealth() => ServiceLocator.HealthSystem.ClearInfiniteHealth();

    /// <summary>
    /// Unlike the boosters this needs no second button: each press of plus or minus sets the amount
    /// at once, by 100.
    /// </summary>
    [Category("Currency"), Sort(0), DisplayName("Money"), Increment(100)]
    public int Money
    {
        get => ServiceLocator.DataManager.Money;
        set => ServiceLocator.DataManager.SetMoneyGM(value);
    }

    [Category("Camera"), Sort(1), DisplayName("Zoom Duration"), Increment(0.1)]
    public float CameraZoomDuration
    {
        get => ServiceLocator.CameraManager.ZoomDuration;
        set => ServiceLocator.CameraManager.ZoomDuration = value;
    }

    /// <summary>
    /// Reads the stored count but writes only the wish: with 2 stored and 5 entered, it still reads
    /// 2 until SetBoosters runs.
    /// </summary>
    [Category("Boosters"), Sort(0), DisplayName("Extra Slot")]
    public int ExtraSlotCount
    {
        get => ServiceLocator.DataManager.GetExtraSlotBoosterCount;
        set => _extraSlotCount = Announce(value);
    }

    [Category("Boosters"), Sort(1), DisplayName("Rainbow")]
    public int RainbowCount
    {
        get => ServiceLocator.DataManager.GetRainbowBoosterCount;
        set => _rainbowCount = Announce(value);
    }

    [Category("Boosters"), Sort(2), DisplayName("UFO")]
    public int UfoCount
    {
        get => ServiceLocator.DataManager.GetUfoBoosterCount;
        set => _ufoCount = Announce(value);
    }

    [Category("Boosters"), Sort(3)]
    public void SetBoosters()
    {
        // Only entered counts replace stored ones: with 5 wished for here and nothing for the
        // others, this becomes 5 and they keep their numbers.
        Record.ExtraSlotBooster = _extraSlotCount ?? Record.ExtraSlotBooster;
        Record.RainbowBooster = _rainbowCount ?? Record.RainbowBooster;
        Record.UfoBooster = _ufoCount ?? Record.UfoBooster;
        // Forgets the wishes, or a later press would write these old counts over whatever the
        // player has gained or spent since.
        _extraSlotCount = _rainbowCount = _ufoCount = null;
        Save();
        // Comes last, so that listeners who read the counts find the new ones.
        ServiceLocator.DataManager.OnBoosterChanged.Raise();
    }

    [Category("Ads"), Sort(0)]
    public void TurnOnAds()
    {
        ServiceLocator.DataManager.NoAdsPurchased();
        Log.Info("The player owns the no-ads purchase");
    }

    [Category("Ads"), Sort(1)]
    public void TurnOffAds()
    {
        ServiceLocator.DataManager.ResetNoAdsPurchase();
        Log.Info("The player doesn't own the no-ads purchase");
    }

    [Category("Direct Store"), Sort(0)]
    public void ResetFirstPurchase()
    {
        Record.HasPurchasedFromDirectStore = false;
        Save("[DS Cheat] HasPurchasedFromDirectStore reset to false — first time bonus re-enabled");
    }

    [Category("Direct Store"), Sort(1), DisplayName("Reset DS Tutorial")]
    public void ResetDSTutorial()
    {
        Record.IsDSTutorialShown = false;
        Save("[DS Cheat] IsDSTutorialShown reset to false — DS tutorial re-enabled");
    }

    /// <summary>
    /// The prefix App is needed, because the bare name would mean this property. Only the day
    /// counts here: Date sets the time to midnight.
    /// </summary>
    [Category("Network"), Sort(0)]
    public string ServerTime => App.ServerTime.NowUtc.Date.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Hands the count back so that a setter can log and store in one expression. The line shows up
    /// as the panel's news and reminds the developer of the second step.
    /// </summary>
    private static int Announce(int count)
    {
        Log.Info($"{count} will be there after SetBoosters");
        return count;
    }
}

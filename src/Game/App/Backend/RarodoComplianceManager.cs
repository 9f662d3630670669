using Scurry.Engine;

namespace Scurry.Game.App;

/// Knows what the player lets others do with what they learn.
public sealed class RarodoComplianceManager
{
    private static readonly PerGame<RarodoComplianceManager?> _instance = new(static () => null);

    private RarodoComplianceManager(OpenResponse? openResponse) => OpenResponse = openResponse;

    /// The player objects to selling data, or no longer does.
    public static readonly Signal<bool> OnCCPAStateChangeEvent = new();

    /// The player agrees to personal adverts, or no longer does.
    public static readonly Signal<bool> OnGDPRStateChangeEvent = new();

    public OpenResponse? OpenResponse { get; }

    public static void SetGdprConsent(bool isGiven) => Remember(Utils.GdprFile, isGiven, OnGDPRStateChangeEvent);

    public static void SetCcpaConsent(bool isGiven) => Remember(Utils.CcpaFile, isGiven, OnCCPAStateChangeEvent);

    /// Whoever asks first says what the server answered.
    public static RarodoComplianceManager GetInstance(OpenResponse? openResponse) => _instance.Value ??= new(openResponse);

    private static void Remember(string file, bool isGiven, Signal<bool> change)
    {
        Utils.SaveToFile(file, isGiven.ToString());
        change.Raise(isGiven);
    }
}

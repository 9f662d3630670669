using System.Globalization;

namespace Scurry.Game.App;

/// How the services want the device described.
public static class DeviceTexts
{
    private static readonly HashSet<string> _languages =
    [
        "AF", "AR", "EU", "BE", "BG", "CA", "CS", "DA", "NL", "EN", "ET", "FO", "FI", "FR", "DE", "EL", "HU", "IS", "IT", "JA",
        "KO", "LV", "LT", "NO", "PL", "PT", "RO", "RU", "SH", "SK", "SL", "ES", "SV", "TH", "TR", "UK", "VI",
    ];

    /// Two letters, in part older ones than today's. Languages the services don't know count as English.
    public static string Language(CultureInfo locale)
    {
        string code = locale.TwoLetterISOLanguageName.ToUpperInvariant();
        code = code switch
        {
            "HE" => "IW",
            "ID" => "IN",
            "NB" or "NN" => "NO",
            "SR" or "HR" or "BS" => "SH",
            _ => code,
        };

        return code is "IW" or "IN" || _languages.Contains(code) ? code : "EN";
    }

    public static string Architecture(string processor, bool is64Bit)
    {
        if (processor == "n/a")
            return "unsupported_identifier";

        return processor.Contains("arm", StringComparison.OrdinalIgnoreCase)
            ? is64Bit ? "ARM64" : "ARM"
            : is64Bit ? "x86_64" : "x86";
    }

    /// "-03:30:00" west of Greenwich.
    public static string Offset(TimeSpan offset) => offset.ToString("c", CultureInfo.InvariantCulture);
}

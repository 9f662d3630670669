using System.Security.Cryptography;

namespace Scurry.Game.Economy;

/// A word that nobody can guess.
internal static class Secret
{
    public static string New() => Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
}

/*
 * Builds the signed token that the chat address carries. GenerateJwtToken joins the encoded header
 * and claims with a dot, signs that very text with the game's secret and appends the signature as
 * the third part.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.RarodoSocial.Chat;

/// Signs who is asking: the game, this installation and, where it matters, the player.
public static class JwtHelper
{
    /// <summary>
    /// In seconds: 360 days, or 31,104,000.
    /// </summary>
    private const long Lifetime = 360 * 24 * 60 * 60;

    public static string GenerateJwtToken(string rarodoId, string gameId, string gameSecret, string? socialId = null)
    {
        ArgumentNullException.ThrowIfNull(rarodoId);
        ArgumentNullException.ThrowIfNull(gameId);
        long now = Platform.Current.Clock.GetUtcNow().ToUnixTimeSeconds();
        var claims = new Dictionary<string, object> { ["sub"] = rarodoId, ["iss"] = gameId, ["iat"] = now, ["exp"] = now + Lifetime };
        // Without a player the claim is left out, not sent empty.
        if (!string.IsNullOrEmpty(socialId))
            claims["social_id"] = socialId;

        string token = $"{Encode(new { alg = "HS256", typ = "JWT" })}.{Encode(claims)}";
        return $"{token}.{CreateSignature(token, gameSecret)}";
    }

    public static string Base64UrlEncode(byte[] bytes) => System.Buffers.Text.Base64Url.EncodeToString(bytes);

    /// <summary>
    /// The input must be the exact text that is sent, as any change to it gives another signature.
    /// </summary>
    public static string CreateSignature(string input, string secret) =>
        Base64UrlEncode(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(input)));

    private static string Encode(object part) => Base64UrlEncode(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(part)));
}

/*
 * Drives the publisher's pages through a complete game: a test begins the game on its loop, opens
 * the settings view and taps what appears. The answers are set on the fake network before the view
 * is opened, because opening it is what asks for them. The colour test needs no page and reads
 * offer data straight from JSON.
 */
using System.Net;
using Newtonsoft.Json;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Screens;

public sealed class PublisherPageTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void WhatAdvertsMayKnowIsThePlayersChoice()
    {
        ScurryGame.Begin(_game.Loop);
        _game.Driver.Wait(1);
        var heard = new List<bool>();
        RarodoComplianceManager.OnGDPRStateChangeEvent.Listen(heard.Add);
        Rarodo.ShowSettingsView();
        _game.Driver.Wait(1);
        _game.Driver.Tap(_game.Loop.Scenes.All<Toggle>().First());

        Assert.Equal([false], heard);
        // One tap settles the GDPR answer as false, while the CCPA answer stays null, so the two
        // are kept apart.
        Assert.Equal((false, null), (Utils.TryGetPersonalizedAdsGdprConsent(), Utils.TryGetPersonalizedAdsCcpaConsent()));
    }

    [Fact]
    public void AServerAddsWordsAndPagesOrFails()
    {
        _game.Platform.Data.WriteText(BackendSettings.FileName, """{ "hosts": { "backend": "https://backend.test" } }""");
        _game.ExpectError("[ServerTime] Refresh failed");
        ScurryGame.Begin(_game.Loop);
        _game.Driver.Wait(2);

        _game.Network.Answer("/v3/settings", "", HttpStatusCode.NotFound);
        Rarodo.ShowSettingsView();
        Assert.True(_game.Driver.WaitUntil(() => _game.Driver.Find("Something went wrong.\nPlease try again.") != null, seconds: 2));
        Assert.Contains(_game.LogLines, static line => line.Text.StartsWith("Settings Error: 404 "));
        _game.Driver.Tap("OK");

        _game.Network.Answer("/v3/settings", """{ "text": "We keep it for a year.", "links": [null, { "name": "All of it", "url": "https://scurry.test/privacy" }, { "name": "Trap", "url": "file:///etc/passwd" }] }""");
        Rarodo.ShowSettingsView();
        Assert.True(_game.Driver.WaitUntil(() => _game.Driver.Find("We keep it for a year.") != null, seconds: 2));
        _game.Driver.Wait(0.5f);
        // The file link is tapped first and must open nothing, since exactly one opened link is
        // allowed below.
        _game.Driver.Tap("Trap");
        _game.Driver.Tap("All of it");
        Assert.Equal("https://scurry.test/privacy", Assert.Single(_game.OpenedLinks).AbsoluteUri);
    }

    /// <summary>
    /// Eight digits carry the cover last, so 80 becomes 128 / 255. Six digits mean full cover, and
    /// whatever cannot be read becomes opaque black.
    /// </summary>
    [Theory]
    [InlineData("\"FF000080\"", 1, 0, 0, 128 / 255f)]
    [InlineData("\"00ff00\"", 0, 1, 0, 1)]
    [InlineData("null", 0, 0, 0, 1)]
    [InlineData("\"red\"", 0, 0, 0, 1)]
    [InlineData("[1, 2]", 0, 0, 0, 1)]
    public void OffersHaveTheirColours(string text, float red, float green, float blue, float cover)
    {
        _game.ExpectError("Failed to parse color");
        // The name follows the colour, so a faulty value such as [1, 2] must be read to its end or
        // the name is lost.
        var part = JsonConvert.DeserializeObject<OfferUIData>($$"""{ "components": [{ "fill": {{text}}, "name": "sun" }] }""")!.components![0];
        Assert.Equal((new Colour(red, green, blue, cover), "sun"), (part.fill, part.name));
    }
}

using Scurry.Engine;
using Scurry.Game.Adverts;

namespace Scurry.Game.Tests.Adverts;

/// Adverts as the player meets them, from the network inside the game.
internal static class AdvertScreen
{
    public static void AwaitAdverts(this TestGame game) => Assert.True(game.Driver.WaitUntil(static () =>
        TVAdvertisementManager.Instance.IsRewardedVideoAvailable() && TVAdvertisementManager.Instance.IsInterstitialReady()));

    /// As soon as it can be closed.
    public static void CloseAdvert(this TestGame game)
    {
        Assert.NotNull(game.Driver.Find("Advert"));
        Assert.True(game.Driver.WaitUntil(() => game.Driver.Find("Close") != null));
        game.Driver.Tap("Close");
        game.Driver.Wait(0.1f);
    }

    /// Goes on behind the advert, as what is in motion there may do.
    public static void PressBehindAdvert(this TestGame game, string button) =>
        game.Loop.Scenes.All<UiElement>().Last(element => element.ReadableText == button).Object.InParents<Button>()!.Press();
}

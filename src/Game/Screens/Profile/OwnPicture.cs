using Scurry.Engine;
using Scurry.Game.Social;

namespace Scurry.Game.Screens;

/// Makes a portrait the player's own, whatever they choose:
///   new Portrait("", 128) { new OwnPicture() }
public sealed class OwnPicture : Component
{
    protected override void OnCreated() => Listen(SocialClient.OnPlayerUpdated, Show);

    protected override void OnEnabled() => Show();

    private void Show()
    {
        var portrait = Get<Portrait>()!;
        var picture = ProfilePicture.Parse(SocialClient.Player.ProfilePicture);
        (portrait.Avatar, portrait.Frame) = (picture.Sprite, picture.Style);
    }
}

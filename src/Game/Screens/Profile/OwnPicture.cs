using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Makes a portrait the player's own, whatever they choose:
///   new Portrait("", 128) { new OwnPicture() }
public sealed class OwnPicture : Component
{
    protected override void OnCreated() => Listen(ProfileManager.OnPlayerUpdated, Show);

    protected override void OnEnabled() => Show();

    private void Show()
    {
        var portrait = Get<Portrait>()!;
        var picture = ProfilePicture.Parse(ProfileManager.Player.profilePicture);
        (portrait.Avatar, portrait.Frame) = (picture.Sprite, picture.Style);
    }
}

using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Gives pictures of a page another look as long as a tournament runs. Each has its own; what is left over stays as it is.
public sealed class TournamentImageChanger(IReadOnlyList<Picture> normalModeImages, IReadOnlyList<string> tournamentModeSprites) : Component
{
    private readonly string[] _originalSprites = [.. normalModeImages.Select(static image => image.Sprite)];

    public static void SetTournamentMode(bool isOn)
    {
        ServiceLocator.DataManager.isTournament = isOn;
        foreach (var changer in GameLoop.Current.Scenes.All<TournamentImageChanger>())
            changer.RefreshImages();
    }

    protected override void OnEnabled() => RefreshImages();

    private void RefreshImages()
    {
        var sprites = ServiceLocator.DataManager.isTournament ? tournamentModeSprites : _originalSprites;
        foreach (var (image, sprite) in normalModeImages.Zip(sprites))
            image.Sprite = sprite;
    }
}

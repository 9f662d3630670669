/*
 * Offers a newer version when the loaded config names one. ShouldShow makes the comparison, and
 * the popup reports being shown, accepted and closed as separate events. "Update" opens the store
 * link but leaves the popup open.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Tells of a newer version and leads to it. Nobody has to.
public sealed class UpdateSoftPopup : PopupBase
{
    public override BaseUITypes BaseUIType => BaseUITypes.Overlay;

    private static UpdatePopup? News => ServiceLocator.DataManager.JsonController.UpdatePopup;

    /// <summary>
    /// False without news or with an empty version; otherwise a negative comparison means that the
    /// running version is the older one.
    /// </summary>
    public static bool ShouldShow() =>
        News is { LastVersionDRD: { Length: > 0 } latest } && VersionCheckUtils.CompareVersions(Platform.Current.Version, latest) < 0;

    protected override UiElement Build() => new PopupFrame("New version!", Leave)
    {
        new Picture("party-popper") { Size = new(280), Anchor = Anchor.Top, Offset = new(0, 150) },
        new Label("There is a newer Scurry.\nYour progress comes with you.") { Width = 660, Offset = new(0, 90) },
        new Button("Update", Update) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -64) },
    };

    protected override void OnShown()
    {
        TavrinEventManager.Send("update_popup_shown");
        base.OnShown();
    }

    private static void Update()
    {
        TavrinEventManager.Send("update_button_pressed");
        // A missing link, an empty one and the literal text "null" all end in the warning instead.
        if (News?.DRD_Url is { Length: > 0 } link and not "null")
            Rarodo.OpenURL(link);
        else
            Log.Warning("[UpdateSoftPopup] Store URL missing or invalid");

        // Saves whether or not a link was opened.
        ServiceLocator.DataManager.SaveStorage();
    }

    private void Leave()
    {
        TavrinEventManager.Send("update_popup_closed");
        Close();
    }
}

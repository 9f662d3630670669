/*
 * Lets the player edit their name, face and frame, with no button to confirm. The constructor
 * makes an item for each picture, and OnShown fills in the stored values each time the panel
 * appears. A chosen item goes through Choose into ProfileManager, which stores it and raises the
 * signal that redraws the preview; Mark then brings the ticks in line. The name takes its own way
 * through Rename, when the field loses focus or the panel is hidden.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// How the player appears to others: a name, a face and a frame. Every choice counts at once.
public sealed class ProfilePanel : PopupBase
{
    /// <summary>
    /// OwnPicture listens for profile changes, so nothing here sets the preview's face or frame by
    /// hand.
    /// </summary>
    private readonly Portrait _preview = new("", 300) { Anchor = Anchor.Top, Offset = new(0, 130), Children = { new OwnPicture() } };
    private readonly Label _level = new() { Style = TextStyle.Outlined(40, 0xa64b00), Wraps = false };
    private readonly TextField _name = new("Your name") { Size = new(560, 96), Anchor = Anchor.Top, Offset = new(0, 502), LongestText = 16, IsCentred = true };
    private readonly Button _avatarButton;
    private readonly Button _frameButton;
    private readonly ProfileItemView[] _avatarItems;
    private readonly ProfileItemView[] _frameItems;
    private readonly ScrollView _avatarScroll;
    private readonly ScrollView _frameScroll;

    public ProfilePanel()
    {
        _avatarButton = Tab("Faces", () => Open(avatars: true));
        _frameButton = Tab("Frames", () => Open(avatars: false));
        // An item's place in the list is the number that gets stored, so the order must stay that
        // of ProfilePicture.Avatars.
        _avatarItems = [.. ProfilePicture.Avatars.Select((_, number) => new ProfileItemView(new(number, 0), isAvatar: true, () => SetAvatar(number)))];
        // These start out with face 0; Mark puts the player's own face into them.
        _frameItems = [.. ProfilePicture.Frames.Select((_, number) => new ProfileItemView(new(0, number), isAvatar: false, () => SetFrame(number)))];
        _avatarScroll = List(_avatarItems);
        _frameScroll = List(_frameItems);
        _name.FocusChanged += hasFocus =>
        {
            if (!hasFocus)
                Rename();
        };
        // Submitting only drops the focus, and the handler above then does the renaming.
        _name.Submitted += static _ => UiInput.Current.Focus = null;
    }

    /// <summary>
    /// Read afresh from the stored profile each time, so no copy here can fall behind it.
    /// </summary>
    private static ProfilePicture Picture
    {
        get => ProfilePicture.Parse(ProfileManager.Player.profilePicture);
        set => ProfileManager.SetPicture(value);
    }

    protected override UiElement Build() => new PopupFrame("Profile", Close)
    {
        Size = new(900, 1580),
        Offset = new(0, 40),
        Children =
        {
            _preview,
            new Panel(PanelStyle.Gold) { Size = new(220, 70), Anchor = Anchor.Top, Offset = new(0, 408), Children = { _level } },
            _name,
            new Row { Anchor = Anchor.Top, Offset = new(0, 618), Gap = 20, Children = { _avatarButton, _frameButton } },
            new Panel
            {
                Anchor = Anchor.StretchBottom,
                Height = 800,
                Insets = new Insets(40, 0, 40, 0),
                Offset = new(0, -44),
                Children = { _avatarScroll, _frameScroll },
            },
        },
    };

    /// <summary>
    /// The name field must be filled before anything calls Rename, or its old text would be stored
    /// as the name.
    /// </summary>
    protected override void OnShown()
    {
        _level.Text = $"Level {ServiceLocator.DataManager.level}";
        _name.Text = ProfileManager.Player.playerName;
        Mark();
        Open(avatars: true);
        base.OnShown();
    }

    protected override void OnHidden()
    {
        // Catches a name still being typed when the panel goes; if it was stored already,
        // ProfileManager ignores the repeat.
        Rename();
        base.OnHidden();
    }

    private static Button Tab(string text, Action open) => new(text, open) { Size = new(360, 100), KeepsColours = true };

    private static ScrollView List(ProfileItemView[] items) => new()
    {
        Anchor = Anchor.Stretch,
        Insets = new Insets(0, 8),
        Content = new Grid(4) { Padding = 24, Gap = new(32, 20), CellSize = new(158), Align = Anchor.Top, Children = { items } },
    };

    /// <summary>
    /// Only one of the two numbers changes: with "7-3" stored, choosing face 2 gives "2-3".
    /// </summary>
    private void SetAvatar(int number) => Choose(Picture with { Avatar = number });

    private void SetFrame(int number) => Choose(Picture with { Frame = number });

    private void Choose(ProfilePicture picture)
    {
        Picture = picture;
        Mark();
        // Finishes a punch still running, so that quick taps don't start the next one from a
        // half-changed scale.
        Tween.StopAll(_preview.Object, complete: true);
        Tween.PunchScale(_preview, 0.1f, 0.25f, swings: 1);
    }

    private void Mark()
    {
        var picture = Picture;
        for (int i = 0; i < _avatarItems.Length; i++)
            _avatarItems[i].SetSelected(i == picture.Avatar);

        for (int i = 0; i < _frameItems.Length; i++)
        {
            _frameItems[i].SetSelected(i == picture.Frame);
            // Each frame is shown around the chosen face, so these must follow when the face
            // changes, too.
            _frameItems[i].Avatar = picture.Sprite;
        }
    }

    private void Open(bool avatars)
    {
        (_avatarScroll.Active, _frameScroll.Active) = (avatars, !avatars);
        (_avatarButton.Interactable, _frameButton.Interactable) = (!avatars, avatars);
        (_avatarButton.Style, _frameButton.Style) = avatars ? (ButtonStyle.Gold, ButtonStyle.Violet) : (ButtonStyle.Violet, ButtonStyle.Gold);
    }

    private void Rename()
    {
        // Trimmed in the field as well, so the player sees the name as it is stored.
        _name.Text = _name.Text.Trim();
        ProfileManager.SetName(_name.Text);
    }
}

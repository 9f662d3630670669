using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The level waits. From here the player goes on, or begins it anew.
public sealed class SettingsPopup : PopupBase
{
    private readonly Toggle _sound = new(changed: SetSound);
    private readonly Toggle _vibration = new(changed: static isOn => ServiceLocator.DataManager.SetVibration(isOn));

    private static bool CanVibrate => Platform.Current.Vibrate != null;

    protected override UiElement Build() => new PopupFrame("Pause", Close)
    {
        Height = CanVibrate ? 900 : 726,
        Children =
        {
            new LevelPause(),
            new Column
            {
                Anchor = Anchor.Top,
                Offset = new(0, 150),
                Gap = 24,
                Children = { Setting("speaker-on", "Sound", _sound), CanVibrate ? Setting("vibration", "Vibration", _vibration) : null },
            },
            new Button("Continue", Close) { Size = new(520, 150), Anchor = Anchor.Bottom, Offset = new(0, -226) },
            new Button("Start over", StartOver) { Size = new(420, 120), Style = ButtonStyle.Blue, Anchor = Anchor.Bottom, Offset = new(0, -64) },
        },
    };

    protected override void OnShown()
    {
        _sound.SetWithoutNotify(ServiceLocator.DataManager.sound);
        _vibration.SetWithoutNotify(ServiceLocator.DataManager.vibration);
        base.OnShown();
    }

    private static Panel Setting(string picture, string name, Toggle toggle)
    {
        toggle.Anchor = Anchor.Right;
        toggle.Offset = new(-32, 0);
        return new Panel
        {
            Size = new(700, 150),
            Children =
            {
                new Picture(picture) { Size = new(92), Anchor = Anchor.Left, Offset = new(36, 0) },
                new Label(name) { Style = TextStyle.Row, Anchor = Anchor.Left, Offset = new(156, 0) },
                toggle,
            },
        };
    }

    private static void SetSound(bool isOn)
    {
        ServiceLocator.DataManager.SetSound(isOn);
        ServiceLocator.SoundManager.Mute(!isOn);
    }

    private static void StartOver() => ServiceLocator.UIManager.Switch(UITypes.RetryPopup);
}

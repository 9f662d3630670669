/*
 * Joins a picture and a name to a toggle that reads its state through one function and hands each
 * change to another. OnEnabled brings the toggle in line with the stored value without notifying,
 * so merely showing a row writes nothing. A tap on the row presses the toggle as well.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// One thing that the player can switch on and off.
public sealed class SettingRow : Panel
{
    private readonly Toggle _toggle;
    private readonly Func<DataManager, bool> _read;

    internal SettingRow(string picture, string name, Func<DataManager, bool> read, Action<bool> write)
    {
        _read = read;
        Size = new Vector2(700, 150);
        Add(new Picture(picture) { Size = new(92), Anchor = Anchor.Left, Offset = new(36, 0) });
        Add(new Label(name) { Style = TextStyle.Row, Anchor = Anchor.Left, Align = Anchor.Left, Offset = new(156, 0), Size = new(310, 130), SmallestSize = 34, Wraps = false });
        Add(_toggle = new Toggle(changed: write) { SlideSeconds = 0.1f, Anchor = Anchor.Right, Offset = new(-32, 0) });
        Tapped += _toggle.Press;
    }

    /// What this machine can do.
    public static IReadOnlyList<SettingRow> All => CanVibrate ? [Sound(), Vibration()] : [Sound()];

    /// <summary>
    /// Where the platform has no vibrator this is null, and All leaves the row out.
    /// </summary>
    private static bool CanVibrate => Platform.Current.Vibrate != null;

    protected override void OnEnabled() => _toggle.SetWithoutNotify(_read(ServiceLocator.DataManager));

    private static SettingRow Sound() => new("speaker-on", "Sound", static data => data.sound, static isOn =>
    {
        ServiceLocator.DataManager.SetSound(isOn);
        // Mute takes the opposite of the switch, and must come before the click below, which would
        // otherwise stay silent.
        ServiceLocator.SoundManager.Mute(!isOn);

        // The tap itself was not heard yet.
        if (isOn)
            ServiceLocator.SoundManager.Click();
    });

    private static SettingRow Vibration() =>
        new("vibration", "Vibration", static data => data.vibration, static isOn => ServiceLocator.DataManager.SetVibration(isOn));
}

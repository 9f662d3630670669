using System.Globalization;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A face in a frame, known everywhere by its two numbers: "7-3".
public readonly record struct ProfilePicture(int Avatar, int Frame)
{
    /// Their order is their number: new ones come last.
    public static readonly IReadOnlyList<string> Avatars =
    [
        "fox", "cat", "panda", "rabbit", "lion", "frog", "penguin", "koala",
        "astronaut", "superhero", "princess", "ninja", "mage", "girl", "man-beard", "grandma",
        "unicorn", "dog", "bear", "tiger", "monkey", "boy", "woman-curly", "man-red-hair",
        "woman-hijab", "woman-blond", "grandpa", "woman",
    ];

    public static readonly IReadOnlyList<ButtonStyle> Frames =
    [
        ButtonStyle.Gold, ButtonStyle.Sky, ButtonStyle.Pink, ButtonStyle.Violet,
        ButtonStyle.Red, ButtonStyle.Blue, ButtonStyle.Green, ButtonStyle.Grey,
        Of(0xff9a5c, 0xf0449c, 0xa81f68), Of(0x5ff0d8, 0x1f7df0, 0x124a9c), Of(0xffe14a, 0x4fc22f, 0x1c7a2c), Of(0x6a56d8, 0x2a1a78, 0x170d4a),
    ];

    /// What nobody could have chosen here, such as a newer game's pictures, shows the first ones.
    public string Sprite => $"avatar-{Avatars.ElementAtOrDefault(Avatar) ?? Avatars[0]}";

    public ButtonStyle Style => Frames.ElementAtOrDefault(Frame) ?? Frames[0];

    /// Anything but two numbers and a hyphen is "0-0".
    public static ProfilePicture Parse(string? text) =>
        text?.Split('-') is [var avatar, var frame] && TryRead(avatar, out int a) && TryRead(frame, out int f) ? new(a, f) : default;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Avatar}-{Frame}");

    private static bool TryRead(string digits, out int number) => int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out number);

    private static ButtonStyle Of(Colour top, Colour bottom, Colour lip) => new(new PanelStyle(top, bottom, lip), lip);
}

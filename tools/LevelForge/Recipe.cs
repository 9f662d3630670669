using Newtonsoft.Json;

namespace Scurry.LevelForge;

/// What a level shall be like. The forge finds out which boxes have to wait where.
public sealed class Recipe
{
    /// A drawing from the top, each letter two cells wide and high. Small letters are people, large ones holes, # is a
    /// box, dots are free: red, green, blue, yellow, purple, orange, pinK, Light blue.
    public required string[] Board { get; init; }

    /// What other letters and digits stand for, such as "1": "bomb r 8". Things.cs lists all phrases.
    public Dictionary<char, string> Things { get; init; } = [];

    /// A second drawing over the first one, for zones.
    public string[] Cover { get; init; } = [];

    /// The letter of a locked hole, then that of the hole with its key.
    public Dictionary<char, char> Locks { get; init; } = [];

    public int Columns { get; init; } = 3;

    /// The most people a box takes.
    public int BoxSize { get; init; } = 12;

    /// Boxes that shall be special, wherever it fits: "?" hidden, "*8" iced, "/" and "-" with a shutter that begins
    /// open or shut, "+" tied to the box on its right.
    public string[] Special { get; init; } = [];

    /// Boxes of each column by colour, from the front, where the order matters to the story, such as "r b? y*8".
    /// Else the forge deals them.
    public string[]? Boxes { get; init; }

    public int Slots { get; init; } = 4;

    public int VisibleTargets { get; init; } = 4;

    /// Another number gives another level of the same recipe.
    public int Seed { get; init; } = 1;

    public Tour? Tour { get; init; }

    public static Recipe Read(string file) =>
        JsonConvert.DeserializeObject<Recipe>(File.ReadAllText(file), LevelJson.Settings)
        ?? throw new JsonSerializationException($"{file} is empty.");
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Scurry.LevelForge;

/// What a level shall be like. The forge finds the rest: how a field is coloured, and which boxes wait where.
public sealed class Recipe
{
    /// A drawing from the top. Small letters are people, large ones holes, dots are free, and stars are filled by
    /// the forge: red, green, blue, yellow, purple, orange, pinK, Light blue.
    public required string[] Board { get; init; }

    /// How many cells a letter is wide and high.
    public int CellsPerLetter { get; init; } = 2;

    /// Colours of the starred field, and how much of it is taken. Fields are the same on the left and on the right.
    public string Fill { get; init; } = "";

    public float Density { get; init; } = 1;

    /// The colour of a locked hole, then that of the hole with its key.
    public Dictionary<char, char> Locks { get; init; } = [];

    /// Other things on the board: a letter of the drawing, and the record that stands there in the level file.
    public Dictionary<char, JObject> Records { get; init; } = [];

    public int Columns { get; init; } = 3;

    /// The most people a box takes.
    public int BoxSize { get; init; } = 12;

    public int Slots { get; init; } = 4;

    public int VisibleTargets { get; init; } = 3;

    /// Wished difficulty: how many of a hundred players lose who tap whatever moves.
    public int Losers { get; init; }

    /// Another number gives another level of the same recipe.
    public int Seed { get; init; } = 1;

    /// Boxes of each column by colour, from the front, where the order matters to the story. Else the forge deals them.
    public string[]? Boxes { get; init; }

    public TutorialData? Tutorial { get; init; }

    public static Recipe Read(string file) =>
        JsonConvert.DeserializeObject<Recipe>(File.ReadAllText(file), LevelJson.Settings)
        ?? throw new JsonSerializationException($"{file} is empty.");
}

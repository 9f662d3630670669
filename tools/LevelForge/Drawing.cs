/*
 * Reads the drawings of a recipe into a new level, and writes a live grid back as letters. The
 * constructor does all the reading, and its order matters: board and cover are placed first, then
 * locks, links and laser sides are worked out from what was placed. The list of placed things
 * keeps each one with its letter, so that a letter can later be turned into the nearest thing
 * drawn with it. Positions count cells, two to a letter, with rows running downwards.
 */
namespace Scurry.LevelForge;

/// Turns the drawings of a recipe into things on the board.
internal sealed class Drawing
{
    /// Groups and most other things cover two by two.
    private const int CellsPerLetter = 2;

    private const char Free = '.';
    private const char Box = '#';

    private readonly Recipe _recipe;
    /// <summary>
    /// In the order of placing, board before cover. Nothing is taken out, so an index stays valid
    /// and can be part of an id.
    /// </summary>
    private readonly List<(char Letter, LevelObjectData Thing)> _things = [];

    private Drawing(Recipe recipe)
    {
        _recipe = recipe;
        char[][] board = Letters(recipe.Board);
        Level = new LevelConfig
        {
            GridWidth = CellsPerLetter * board[0].Length,
            GridHeight = CellsPerLetter * board.Length,
            SlotCount = recipe.Slots,
            VisibleTargetCount = recipe.VisibleTargets,
        };
        Place(board);
        Place(Letters(recipe.Cover));
        // Locks come before links, because Link tells a key by its flag and leaves its finished id
        // alone. If a letter is drawn more than once, the thing nearest to the top left corner is
        // meant.
        foreach (var (locked, key) in recipe.Locks)
            Lock(Nearest(locked, default), Nearest(key, default));

        // Only now, when everything is placed, can a thing refer to one that is drawn further down
        // or on the cover.
        foreach (var (_, thing) in _things)
            Link(thing);

        foreach (var hole in Level.Objects.OfType<LaserShieldPortalData>())
            hole.LaserSides = [.. Enum.GetValues<LaserSide>().Where(side => IsWatched(hole, side))];
    }

    private LevelConfig Level { get; }

    public static LevelConfig Read(Recipe recipe) => new Drawing(recipe).Level;

    /// The first cell that is drawn with the letter.
    public static Vector2Int Find(Recipe recipe, char letter)
    {
        // A letter that is on both drawings is looked up on the cover.
        string[] drawing = recipe.Cover.Any(row => row.Contains(letter)) ? recipe.Cover : recipe.Board;
        int y = Array.FindIndex(drawing, row => row.Contains(letter));
        return y >= 0
            ? new Vector2Int(CellsPerLetter * drawing[y].IndexOf(letter), CellsPerLetter * y)
            : throw new InvalidDataException($"There is no '{letter}' on the board.");
    }

    /// The board as it stands now: people small, holes large, everything else a box.
    public static string Write(GridSystem grid)
    {
        // Only the top left cell of each two by two block is looked at, so a large hole shows its
        // letter once for every block it covers.
        var rows = Enumerable.Range(0, grid.Height / CellsPerLetter).Select(y => string.Concat(Enumerable.Range(0, grid.Width / CellsPerLetter)
            .Select(x => grid.GetItemAt(new Vector2Int(CellsPerLetter * x, CellsPerLetter * y)) switch
            {
                null => Free,
                Stickman stickman => Words.LetterOf(stickman.ColorProperty.GetColor()),
                Portal hole => char.ToUpperInvariant(Words.LetterOf(hole.ColorProperty.GetColor())),
                _ => Box,
            })));
        return string.Join('\n', rows);
    }

    private static char[][] Letters(string[] rows)
    {
        // No rows at all are fine too: that is a recipe without a cover.
        if (rows.Select(static row => row.Length).Distinct().Count() > 1)
            throw new InvalidDataException("The rows of the drawing are not equally long.");

        return [.. rows.Select(static row => row.ToCharArray())];
    }

    /// <summary>
    /// Goes row by row, so the first letter met of a thing is its top left corner. Take then wipes
    /// the thing's letters, or the next step would make it again. The letters are a copy; the
    /// recipe can be read once more.
    /// </summary>
    private void Place(char[][] letters)
    {
        for (int y = 0; y < letters.Length; y++)
        {
            for (int x = 0; x < letters[y].Length; x++)
            {
                char letter = letters[y][x];
                if (letter == Free)
                    continue;

                var thing = Things.Make(PhraseOf(letter), SizeAt(letters, x, y));
                thing.GridPosition = new Vector2Int(CellsPerLetter * x, CellsPerLetter * y);
                Take(letters, thing, x, y);
                _things.Add((letter, thing));
                Level.Objects.Add(thing);
            }
        }
    }

    /// <summary>
    /// The recipe's own phrases come first and may give even # or a colour letter another meaning.
    /// Without one, whatever is not a small letter becomes a hole.
    /// </summary>
    private string PhraseOf(char letter) =>
        _recipe.Things.TryGetValue(letter, out string? phrase) ? phrase
        : letter == Box ? "box"
        : char.IsLower(letter) ? $"people {letter}" : $"hole {letter}";

    /// Of the block that is drawn with the letter found here.
    private static Vector2Int SizeAt(char[][] letters, int x, int y)
    {
        char letter = letters[y][x];
        int width = letters[y].Skip(x).TakeWhile(other => other == letter).Count();
        // A row counts only if it has the letter along the whole width of the first one: "RR" over
        // "RR" gives 4 by 4 cells, but "RR" over "R." gives 4 by 2.
        int height = letters.Skip(y).TakeWhile(row => row.Skip(x).Take(width).All(other => other == letter)).Count();
        return new Vector2Int(CellsPerLetter * width, CellsPerLetter * height);
    }

    /// Each thing is drawn with its letter on all of its cells.
    private static void Take(char[][] letters, LevelObjectData thing, int left, int top)
    {
        char letter = letters[top][left];
        // The size of the finished thing counts here, not that of the drawn block. Letters left
        // over stay and make the next thing.
        for (int y = top; y < top + thing.GridSize.Y / CellsPerLetter; y++)
        {
            for (int x = left; x < left + thing.GridSize.X / CellsPerLetter; x++)
            {
                if (y >= letters.Length || x >= letters[y].Length || letters[y][x] != letter)
                    throw new InvalidDataException($"'{letter}' in row {top + 1}, column {left + 1} needs {thing.GridSize} cells.");

                letters[y][x] = Free;
            }
        }
    }

    private LevelObjectData Nearest(char letter, Vector2Int to)
    {
        // Distance is counted in cells across plus cells down, between top left corners. Of
        // equally near things the one placed first is taken.
        var found = _things.Where(thing => thing.Letter == letter).Select(static thing => thing.Thing)
            .MinBy(thing => Math.Abs(thing.GridPosition.X - to.X) + Math.Abs(thing.GridPosition.Y - to.Y))
            ?? throw new InvalidDataException($"There is no '{letter}' on the board.");
        // An id is given when somebody first refers to the thing, and then kept. The index tells
        // things of the same letter apart.
        found.Id ??= $"{letter}{_things.FindIndex(thing => thing.Thing == found)}";
        return found;
    }

    /// A recipe refers to others by their letter.
    private void Link(LevelObjectData thing)
    {
        // A key already holds the id of its lock here, which must not be read as a letter.
        if (thing.ReferenceIds is not { Length: > 0 } letters || thing.IsKey)
            return;

        // Letters become ids: "2" turns into "24" if the nearest 2 was the fifth thing placed.
        // Each reference must be a single character, else Single throws.
        thing.ReferenceIds = [.. letters.Select(letter => Nearest(letter.Single(), thing.GridPosition).Id!)];
        thing.Id ??= $"{thing.ObjectType}{_things.FindIndex(other => other.Thing == thing)}";
    }

    private static void Lock(LevelObjectData locked, LevelObjectData key)
    {
        locked.IsLocked = true;
        key.IsKey = true;
        key.ReferenceIds = [locked.Id!];
    }

    private bool IsWatched(LaserShieldPortalData hole, LaserSide side)
    {
        // The first place along that side: for a hole of size 4 at (4, 2), left begins at (2, 2)
        // and right at (8, 2). The steps below then go on to (2, 4) or (8, 4).
        var beside = hole.GridPosition + side switch
        {
            LaserSide.Left => new Vector2Int(-CellsPerLetter, 0),
            LaserSide.Right => new Vector2Int(hole.Size, 0),
            LaserSide.Top => new Vector2Int(0, -CellsPerLetter),
            _ => new Vector2Int(0, hole.Size),
        };
        bool isUpright = side is LaserSide.Left or LaserSide.Right;
        return Enumerable.Range(0, hole.Size / CellsPerLetter)
            .Select(step => beside + (isUpright ? new Vector2Int(0, CellsPerLetter * step) : new Vector2Int(CellsPerLetter * step, 0)))
            .Any(place => Level.Objects.Exists(thing => thing is GroupData or TubeData or BoxOutData && thing.GridPosition == place));
    }
}

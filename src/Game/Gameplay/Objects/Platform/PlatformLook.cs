/*
 * Draws a platform as a frame with one tile for each person standing on it. Cover lays the tiles
 * and sets their order; Uncover later shrinks them in that order and then flattens the frame.
 * Cover has to come first, as Uncover animates the tiles it finds in the list.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A golden frame with a tile under everybody who stands on it.
internal sealed class PlatformLook : Component
{
    private static readonly Shape _tile = new("Platform tile", static mesh => mesh
        .Gloss(0.5f)
        .Box(0.9f, 0.1f, 0.9f, corner: 0.2f, edge: 0.05f, colour: Materials.Indigo)
        .Frame(0.66f, 0.66f, corner: 0.2f, wall: 0.07f, height: 0.02f, at: new(0, 0.09f, 0), colour: Materials.Steel));

    private static readonly SizedShape<Vector2Int> _frame = new("Platform", static (mesh, size) => mesh
        .Gloss(0.6f).Frame(size.X, size.Y, corner: 0.3f, wall: 0.1f, height: 0.16f, colour: Materials.Gold));

    private readonly List<Model> _tiles = [];

    private readonly Model _edge;

    public PlatformLook(Vector2Int size) => _edge = Attach(new Model(_frame.Of(size), Colour.White));

    public void Cover(IEnumerable<Stickman> people)
    {
        // The nearest row goes first.
        foreach (var stickman in people.OrderBy(static stickman => (-stickman.GridPosition.Y, stickman.GridPosition.X)))
        {
            var tile = Attach(new Model(_tile, Colour.White));
            // Read once, so people must already stand in place when Cover is called.
            tile.Position = stickman.Position;
            _tiles.Add(tile);
        }
    }

    /// One tile after another shrinks away.
    public Tween Uncover(float spread, float seconds)
    {
        var sweep = new Sequence(Object);
        // Starts are spread evenly: four tiles and a spread of 0.3 give 0, 0.1, 0.2 and 0.3
        // seconds.
        for (int i = 0; i < _tiles.Count; i++)
            sweep.Insert(spread * i / (_tiles.Count - 1), Tween.Scale(_tiles[i], 0, seconds, Ease.InBack));

        return sweep.Then(() =>
        {
            _tiles.ForEach(static tile => tile.Active = false);
            // This tween is not handed back, so whoever chains on to Uncover does not wait for the
            // frame.
            Tween.Scale(_edge, new Vector3(1, 0, 1), seconds, Ease.InBack).Then(() => Active = false);
        });
    }
}

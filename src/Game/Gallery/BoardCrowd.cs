/*
 * Fills a board with holes, trays, boxes and figures, then empties it colour by colour. OnCreated
 * puts everything down through BoardToys and keeps the standing figures in _people and the
 * circling ones in _runners. OnFrame moves the runners along the rail, while Play, started in
 * OnStart, calls one hole after another. Call takes the matching people out of _people and hands
 * each to LeapInto, which animates and destroys the figure.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Gallery;

/// A full board: people wait, pace and run; every few seconds those of one colour leap into their hole.
public sealed class BoardCrowd : Component
{
    private sealed record Person(Figure Figure, ColorType Colour, Vector3 Home);

    private static readonly (int Column, int Row, ColorType Colour)[] _holes =
    [
        (0, 1, ColorType.Red), (4, 0, ColorType.LightBlue), (8, 2, ColorType.Yellow),
        (1, 8, ColorType.Green), (5, 6, ColorType.Pink), (8, 9, ColorType.Blue),
    ];

    /// <summary>
    /// Indices into BoardToys.Candy, four to a row of boxes. The 5 in second place, for example,
    /// makes the second box blue.
    /// </summary>
    private static readonly int[] _boxColours = [0, 5, 2, 6, 3, 7, 4, 1, 6, 3, 0, 4];

    /// <summary>
    /// The fixed seed gives the same crowd each time. Adding or reordering draws in PutPeople
    /// changes the whole layout.
    /// </summary>
    private readonly Random _random = new(7);
    private readonly List<Person> _people = [];
    private readonly List<Figure> _runners = [];

    /// So many more run round the rail.
    public int Runners { get; set; }

    /// Empties one hole's colour after another, by itself.
    public bool PlaysAlone { get; set; } = true;

    protected override void OnCreated()
    {
        var toys = new BoardToys(Object);
        toys.AddBoard();
        foreach (var (column, row, colour) in _holes)
            toys.PutHole(colour, column, row);

        for (int i = 0; i < 5; i++)
            toys.Put(ReceiverShapes.Tray, Colour.White, new Vector3((i - 2) * 1.72f, 0, 7.86f)).LocalScale = new Vector3(0.5f);

        for (int i = 0; i < 12; i++)
        {
            var box = toys.PutBox(BoardToys.Candy[_boxColours[i]], i % 4, i / 4);
            if (i < 8)
                box.Welcome(arrived: 3, capacity: 3);
        }

        PutPeople(toys);
        for (int i = 0; i < Runners; i++)
        {
            var runner = toys.PutFigure(BoardToys.Candy[i % BoardToys.Candy.Length], Vector3.Zero);
            runner.Pose = Pose.Run;
            _runners.Add(runner);
        }
    }

    protected override void OnStart()
    {
        if (PlaysAlone)
            Play().Forget();
    }

    protected override void OnFrame()
    {
        // Runners are spread evenly over the lap: with four of them they stay a quarter apart. At
        // 0.06 laps a second, one round takes about 16.7 seconds.
        for (int i = 0; i < _runners.Count; i++)
            (_runners[i].LocalPosition, _runners[i].LocalRotation) = OnRail((float)(i / (double)_runners.Count + Time.Now * 0.06) % 1);
    }

    /// Everybody of the hole's colour runs to it and jumps in.
    public void Call(int hole)
    {
        var (column, row, colour) = _holes[hole];
        var goal = BoardToys.Cell(column + 0.5f, row + 0.5f);
        int turn = 0;
        // Nearest first, so that those in front make way for those behind. The array is a snapshot
        // taken before people are removed.
        foreach (var person in _people.Where(person => person.Colour == colour).OrderBy(person => Vector3.Distance(person.Home, goal)).ToArray())
        {
            // Whoever has been called is off the list, so a second call for the same colour can't
            // send a figure that is already leaping or destroyed.
            _people.Remove(person);
            // Starts are 0.07 seconds apart: the third person leaves after 0.14.
            LeapInto(person.Figure, goal, turn++ * 0.07f);
        }
    }

    /// <summary>
    /// A hole covers two by two cells from its upper left one. The hole at (4, 0) takes columns 4
    /// and 5 in rows 0 and 1.
    /// </summary>
    private static bool IsHole(int column, int row) =>
        _holes.Any(hole => column - hole.Column is 0 or 1 && row - hole.Row is 0 or 1);

    /// Once round the tray's edge.
    private static (Vector3 Place, Quaternion Facing) OnRail(float lap)
    {
        const float X = 5.4f, Z = 6.4f, Height = 0.245f;
        // The full way is 4 * (5.4 + 6.4) = 47.2. The sides end at 10.8, 23.6, 34.4 and 47.2, and
        // each begins at the corner where the last one ended, so nobody jumps.
        float way = lap * 4 * (X + Z);
        return way switch
        {
            < 2 * X => (new Vector3(X - way, Height, -Z), Turn.Degrees(0, 270, 0)),
            < 2 * X + 2 * Z => (new Vector3(-X, Height, way - 2 * X - Z), Turn.Degrees(0, 0, 0)),
            < 4 * X + 2 * Z => (new Vector3(way - 3 * X - 2 * Z, Height, Z), Turn.Degrees(0, 90, 0)),
            _ => (new Vector3(X, Height, 4 * X + 3 * Z - way), Turn.Degrees(0, 180, 0)),
        };
    }

    /// Colours stand in groups.
    private void PutPeople(BoardToys toys)
    {
        // The array matters: left as a lazy query, it would draw new random places for each cell
        // and the groups would fall apart.
        var groups = Enumerable.Range(0, 22)
            .Select(i => (Place: new Vector2(_random.NextSingle() * BoardToys.Columns, _random.NextSingle() * BoardToys.Rows), Colour: BoardToys.Candy[i % BoardToys.Candy.Length]))
            .ToArray();
        for (int row = 0; row < BoardToys.Rows; row++)
        {
            for (int column = 0; column < BoardToys.Columns; column++)
            {
                if (IsHole(column, row))
                    continue;

                var middle = new Vector2(column + 0.5f, row + 0.5f);
                // The nearest of the 22 centres decides the colour. Orange and purple people have
                // no hole in _holes and so stay.
                var colour = groups.MinBy(group => Vector2.DistanceSquared(group.Place, middle)).Colour;
                var home = BoardToys.Cell(column, row);
                var figure = toys.PutFigure(colour, home, 180 + (_random.Next(3) - 1) * 15);
                figure.Phase = _random.NextSingle();
                _people.Add(new Person(figure, colour, home));
            }
        }
    }

    private async Task Play()
    {
        for (int hole = 0; Exists; hole = (hole + 1) % _holes.Length)
        {
            // Waiting on Lifetime ties the pause to this component, and Exists is asked again
            // before each further round.
            await Wait.Seconds(2, Lifetime);
            Call(hole);
        }
    }

    private void LeapInto(Figure figure, Vector3 goal, float delay)
    {
        var way = goal - figure.LocalPosition;
        float distance = way.Length();
        // The run stops 1.1 short of the hole's middle. The division needs a distance above zero,
        // which holds because PutPeople leaves the hole's cells empty.
        var edge = goal - way / distance * MathF.Min(distance, 1.1f);
        new Sequence(figure)
            .Wait(delay)
            .Call(() =>
            {
                figure.Pose = Pose.Run;
                figure.LocalRotation = Turn.Towards(way);
            })
            .Append(Tween.MoveLocal(figure, edge, MathF.Max(0.04f, (distance - 1.1f) * 0.14f), Ease.InOutSine))
            .Call(() => figure.Pose = Pose.Jump)
            .Append(Tween.Run(figure, 0.5f, t =>
            {
                var place = Vector3.Lerp(edge, goal, MathF.Min(1, t * 1.5f));
                // The height peaks at 0.81 when t is 0.3, is back at zero at 0.6 and ends at -3.6,
                // down in the hole. The middle is reached sideways at two thirds.
                figure.LocalPosition = place with { Y = 9 * t * (0.6f - t) };
            }))
            .Call(() =>
            {
                figure.Object.Destroy();
                Burst.At(Object, goal, figure.Colour, figure.Colour, Colour.White);
            });
    }
}

/*
 * Shows a stage's number and one star place per quest, some of them lit. Show rebuilds the places
 * with all stars unlit, so it has to run before Light or the indexer can reach a star; Light only
 * switches stars on and off.
 */
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.WeeklyQuest;

/// The shown stage, with a star for each of its quests.
internal sealed class StarRow : UiElement
{
    private const float Room = 660;

    private readonly Label _stage = new() { Style = TextStyle.Title };
    private readonly Row _row = new() { Gap = 18 };
    private readonly List<Toy> _stars = [];

    public StarRow()
    {
        Height = 120;
        Add(_row);
        _row.Add(_stage);
    }

    /// <summary>
    /// Gives the holder and not the star: the holder stays active while its star is unlit, so it
    /// can serve as a target for flights.
    /// </summary>
    public UiElement this[int index] => _stars[index].ParentElement!;

    public void Show(int stage, int stars)
    {
        _stage.Text = $"Stage {stage + 1}";
        _stars.ForEach(static star => star.ParentElement!.Object.Destroy());
        _stars.Clear();
        // Each star takes its size plus the gap of 18: six get 660 / 6 - 18 = 92, while five would
        // get 114 and are held to 110.
        float size = MathF.Min(110, Room / stars - 18);
        for (int i = 0; i < stars; i++)
        {
            var star = new Toy("star", size) { Active = false };
            _stars.Add(star);
            _row.Add(new UiElement { Size = new(size), Children = { new Picture("star") { Size = new(size * 0.9f), IsStencil = true, Colour = 0x4326b0 }, star } });
        }
    }

    public void Light(int stars)
    {
        // Fills from the left. A count of zero or less lights none.
        for (int i = 0; i < _stars.Count; i++)
            _stars[i].Active = i < stars;
    }
}

/*
 * Shows three cards to swipe through, each with a button that sends comets to the event button in
 * the corner. Card builds a card around an action, and Fly starts the flight with the amount and
 * bonuses that the card asks for.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Screens;

namespace Scurry.Game.Gallery;

/// Cards to swipe through. What is won on them flies to its place.
internal sealed class SwipePage : GalleryPage
{
    /// <summary>
    /// Kept in a field because Fly needs it as the goal of each flight.
    /// </summary>
    private readonly EventButton _hunt = new("comet", ButtonStyle.Violet) { TimeLeft = "14h 20m", Anchor = Anchor.TopLeft, Offset = new(0, 60) };

    public override string Title => "Swipes";

    protected override void Build()
    {
        Add(_hunt);
        Add(new PageSnapScrollRect
        {
            Size = new(820, 640),
            Children =
            {
                Card("2 meteors", () => Fly(2)),
                Card("Three wins in a row", () => Fly(2, new Bonus("x3", 6))),
                Card("And twice as many", () => Fly(2, new Bonus("x3", 6), new Bonus("x2", 12))),
            },
        });
    }

    private static Panel Card(string title, Action collect) => new(PanelStyle.Frame)
    {
        Size = new Vector2(780, 560),
        Children =
        {
            new Label(title) { Style = TextStyle.Title, Offset = new(0, -80) },
            new Button("Collect", collect) { Anchor = Anchor.Bottom, Offset = new(0, -60) },
        },
    };

    /// <summary>
    /// Without bonuses the array is empty. Each Bonus carries its total ready made: 2 by "x3" gives
    /// 6, and that by "x2" gives 12.
    /// </summary>
    private void Fly(int amount, params Bonus[] bonuses) =>
        ProgressFlight.Play(this, "comet", _hunt, amount, bonuses: bonuses).Forget();
}

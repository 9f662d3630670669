/*
 * Builds a framed list of twenty offers that scrolls down and has a row of friends at its head
 * that scrolls sideways. Build fills the outer ScrollView first and then hands it to the
 * PopupFrame, while Friend and Offer make one new panel per entry. The two arrays hold the words
 * from which the picture names are made.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gallery;

internal sealed class ListPage : GalleryPage
{
    private static readonly string[] _pictures = ["gift", "magnet", "hammer", "rocket", "trophy", "dynamite"];
    private static readonly string[] _friends = ["fox", "panda", "cat", "koala", "tiger", "frog", "bear", "dog", "lion", "rabbit"];

    public override string Title => "Lists";

    protected override void Build()
    {
        var offers = new ScrollView { Anchor = Anchor.Stretch, Insets = new Insets(35, 110, 35, 40) };

        // A row that scrolls sideways inside the list that scrolls down.
        offers.Add(new ScrollView(isHorizontal: true)
        {
            Size = new Vector2(830, 220),
            Children = { _friends.Select(Friend) },
        });
        // The remainder starts the six pictures over: i = 6 shows "gift" again, while the offer
        // numbers run on from 1 to 20.
        for (int i = 0; i < 20; i++)
            offers.Add(Offer(i + 1, _pictures[i % _pictures.Length]));

        Add(new PopupFrame("Offers")
        {
            PopsIn = false,
            Anchor = Anchor.Stretch,
            Insets = new Insets(50, 90, 50, 60),
            Children = { offers },
        });
        // Comes last, because the list must already hang in the frame before it can move behind
        // its neighbours there.
        offers.SendToBack();
    }

    private static Panel Friend(string animal) => new(PanelStyle.Card)
    {
        Size = new Vector2(180, 190),
        TakesTaps = false,
        Children = { new Picture($"avatar-{animal}") { Size = new Vector2(136) } },
    };

    /// <summary>
    /// The button shows ten times the number, so offer 7 reads "70".
    /// </summary>
    private static Panel Offer(int number, string picture) => new(PanelStyle.Inset)
    {
        Size = new Vector2(830, 150),
        Children =
        {
            new Picture(picture) { Size = new Vector2(110), Anchor = Anchor.Left, Offset = new Vector2(36, 0) },
            new Label($"Offer {number}") { Style = TextStyle.Row, Anchor = Anchor.Left, Offset = new Vector2(176, 0) },
            new Button($"{number * 10}") { Size = new Vector2(210, 98), Anchor = Anchor.Right, Offset = new Vector2(-30, -4) },
        },
    };
}

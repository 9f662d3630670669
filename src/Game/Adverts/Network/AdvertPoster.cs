/*
 * Holds the posters for the game's own adverts. LocalMediation takes Next when it loads an advert
 * and keeps only the poster's name as the creative; Find turns that name back into a poster when
 * the advert is shown, so names have to differ.
 */
using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// What the game's own adverts are for. None of it can be had.
public sealed record AdvertPoster(string Name, string Title, string Words, string Button, string Picture, Colour Sky, Colour Ground)
{
    private static readonly PerGame<int> _shown = new(static () => 0);

    public static readonly AdvertPoster[] All =
    [
        new("hole-and-breakfast", "Hole & Breakfast", "Small rooms for small people.\nEvery bed has a way out.", "Peek inside", "house", 0x6fd0ff, 0x8de36b),
        new("box-air", "Box Air", "Hop in, lid down,\noff you fly!", "Hop in", "parachute", 0xffb36b, 0xff7fae),
        new("snowball-school", "Snowball School", "Learn to throw. Learn to duck.\nMostly, learn to duck.", "Throw one", "snowflake", 0x8fa8ff, 0xeef4ff),
        new("rainbow-slides", "Rainbow Slides", "Down in one go.\nUp takes a little longer.", "Slide down", "rainbow", 0xb48cff, 0x63dcb0),
    ];

    /// <summary>
    /// Goes round in order: with four posters, the fifth call gives the first again.
    /// </summary>
    public static AdvertPoster Next => All[_shown.Value++ % All.Length];

    /// <summary>
    /// An unknown name gives the first poster, never null.
    /// </summary>
    public static AdvertPoster Find(string name) => Array.Find(All, poster => poster.Name == name) ?? All[0];
}

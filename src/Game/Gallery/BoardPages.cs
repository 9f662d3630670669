/*
 * Makes three gallery pages out of the two board components, each adding a fresh one to World in
 * Build; the last two differ in HasDimmer and title.
 */
namespace Scurry.Game.Gallery;

internal sealed class BoardPage : GalleryPage
{
    public override string Title => "The board";

    protected override void Build() => World.Add(new BoardCrowd());
}

internal sealed class BoardMovesPage : GalleryPage
{
    public override string Title => "Moving parts";

    protected override void Build() => World.Add(new BoardMoves());
}

internal sealed class BoardDimmerPage : GalleryPage
{
    public override string Title => "Highlight";

    protected override void Build() => World.Add(new BoardMoves { HasDimmer = true });
}

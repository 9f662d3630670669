/*
 * Fits the 1080 by 1920 design into windows of other shapes: in 1000 by 960 it is 540 wide and
 * starts at (1000 - 540) / 2 = 230, and its lower right corner must lead back to (1080, 1920).
 */
namespace Scurry.Desktop.Tests;

public sealed class PictureTests : TestGame
{
    [Theory]
    [InlineData(540, 960, 0, 0, 540, 960)]
    [InlineData(1000, 960, 230, 0, 540, 960)]
    [InlineData(540, 1200, 0, 120, 540, 960)]
    public void ThePictureKeepsItsShapeInAnyWindow(int windowWidth, int windowHeight, int x, int y, int width, int height)
    {
        var frame = PictureFrame.Fit(windowWidth, windowHeight);
        Assert.Equal(new PictureFrame(x, y, width, height), frame);
        Assert.Equal(new(1080, 1920), frame.ToDesign(new(x + width, y + height)));
    }
}

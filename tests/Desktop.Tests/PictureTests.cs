namespace Scurry.Desktop.Tests;

public sealed class PictureTests : TestGame
{
    [Fact]
    public void SavesAPicture()
    {
        string file = Path.Combine(Platform.Data.Path, "picture.png");
        Driver.SavePicture(file);

        using var picture = SkiaSharp.SKBitmap.Decode(file);
        Assert.Equal((540, 960), (picture.Width, picture.Height));
    }
}

namespace Scurry.Engine;

/// A flat sign at its object's place: it faces the player, or lies on top of things.
public abstract class WorldSign : Visual, IHasColour, IHasAlpha
{
    public Colour Colour { get; set; } = Colour.White;

    public float Alpha { get; set; } = 1;

    /// In world units; a board cell is 1.
    public float Height { get; set; } = 0.5f;

    /// Clockwise, in degrees.
    public float Angle { get; set; }

    public bool LiesFlat { get; set; }

    protected override void OnEnabled() => Shown<WorldSign>.All.Add(this);

    protected override void OnDisabled() => Shown<WorldSign>.All.Remove(this);
}

/// A number or word on a board object.
public sealed class WorldText : WorldSign
{
    public WorldText()
    {
    }

    public WorldText(string text) => Text = text;

    public string Text { get; set; } = "";

    /// Clear for none.
    public Colour OutlineColour { get; set; } = 0x3a2a6a;
}

/// A picture from Pictures/ on a board object: a lock, an arrow.
public sealed class WorldPicture : WorldSign
{
    public WorldPicture()
    {
    }

    public WorldPicture(string picture) => Picture = picture;

    public string Picture { get; set; } = "";
}

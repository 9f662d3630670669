/*
 * Shows a level's difficulty as a name and picture on a small plate, and hides itself for normal
 * levels.
 */
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// Warns of a hard level.
internal sealed class DifficultySign : Panel
{
    private readonly Label _text = new() { Offset = new(24, -2) };
    private readonly Toy _picture = new("", 104) { Anchor = Anchor.Left, Offset = new(-38, -6) };

    public DifficultySign()
        : base(PanelStyle.Night)
    {
        // The sign lies on the play button, and must not catch taps meant for it.
        TakesTaps = false;
        Height = 70;
        Add(_text);
        Add(_picture);
    }

    public void Show(LevelDifficulty difficulty)
    {
        var look = DifficultyLook.Of(difficulty);
        Active = difficulty != LevelDifficulty.Normal;
        // Grows with the name: "Hard" gives 72 + 88 + 60 = 220, "Very Hard" 72 + 198 + 60 = 330.
        Width = 72 + 22 * look.Name.Length + 60;
        _text.Text = look.Name;
        _text.Style = TextStyle.Counter with { Size = 44 };
        _picture.Sprite = look.Picture;
    }
}

/*
 * Draws the ice on a target box, one lump for each cup, and a number that runs down smoothly.
 * IceTarget calls Show while ice remains and Break for the last step.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Gameplay;

/// A lump of ice in each cup, and how many people still have to go before the last one breaks.
internal sealed class IceTargetLook : Component
{
    private const float CountSeconds = 0.5f;

    private static readonly Shape _lump = new("Target ice", static mesh => mesh
        .Gloss(1).Box(0.66f, 0.34f, 0.8f, corner: 0.26f, edge: 0.18f));

    /// The middle one goes last.
    private static readonly int[] _cups = [2, 0, 1];

    private readonly int _total;
    private readonly SceneObject[] _lumps = [.. _cups.Select(Lump)];
    private readonly WorldText _number = IceParts.Number(new Vector3(0, 0.8f, -0.35f));
    /// <summary>
    /// The value now on display, which may lie between two counts while the number runs.
    /// </summary>
    private float _shown;

    public IceTargetLook(int total)
    {
        _total = total;
        _shown = total;
        _number.Text = total.ToString();
        Attach(_lumps);
        Attach(_number);
    }

    public void Show(int count)
    {
        // Stops a count still running, and the next starts from _shown: if 8 to 7 has come to 7.4,
        // it goes on from 7.4 to 6.
        Tween.StopAll(this);
        Tween.Value(_shown, count, CountSeconds, ShowNumber, target: this);
        IceParts.Beat(_number);
        IceParts.Melt(_lumps, count, _total);
    }

    public void Break()
    {
        IceParts.Melt(_lumps, 0, _total);
        // Otherwise a running count would go on writing to the hidden number.
        Tween.StopAll(this);
        _number.Active = false;
    }

    private void ShowNumber(float value)
    {
        _shown = value;
        _number.Text = MathF.Round(value).ToString();
    }

    private static SceneObject Lump(int cup)
    {
        var lump = IceParts.Block(_lump);
        lump.LocalPosition = ReceiverShapes.Cups.Place(cup, ReceiverShapes.Cups.Columns) with { Y = ReceiverShapes.BoxHeight - 0.03f };
        lump.Attach(IceParts.Snow(new Vector3(0.06f * (cup - 1), 0.3f, 0.16f), 0.42f));
        return lump;
    }
}

using System.Globalization;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// How much more than the unit before it a unit has to pay. Some rise with each success and sink with each failure, and
/// some of those remember it until the next start.
internal sealed class FloorMultiplier
{
    private const int Decimals = 4;

    private readonly double _least;
    private readonly double _most;
    private readonly double _up;
    private readonly double _down;
    private readonly string? _file;
    private double _value;

    public FloorMultiplier(PostbidAdunitConfig slot, bool mayMove, string? file)
    {
        (_least, _most, _up, _down) = (slot.min_multiplier, slot.max_multiplier, slot.step_up, slot.step_down);
        _value = Math.Max(0, slot.multiplier);
        Moves = mayMove && _down > 0 && _up > 0 && _least > 0 && _least < _most;
        if (!Moves)
            return;

        _file = file;
        _value = Clamp(Remembered() ?? _value);
    }

    public bool Moves { get; }

    public double Value => Round(_value);

    public bool IsAboveLeast => Value > Round(_least);

    public void StepUp() => MoveTo(_value + _up);

    public void StepDown() => MoveTo(_value - _down);

    internal static double Round(double value) => value <= 0 ? value : Math.Round(value, Decimals, MidpointRounding.AwayFromZero);

    private double Clamp(double value) => Math.Clamp(Round(value), Round(_least), Round(_most));

    private void MoveTo(double value)
    {
        if (!Moves)
            return;

        _value = Clamp(value);
        if (_file != null)
            Utils.SaveToFile(_file, _value.ToString("R", CultureInfo.InvariantCulture));
    }

    /// What no longer fits is forgotten.
    private double? Remembered()
    {
        if (_file == null || !Utils.IsFileExists(_file))
            return null;

        if (double.TryParse(Utils.ReadFromFile(_file), NumberStyles.Float, CultureInfo.InvariantCulture, out double value) && value >= _least && value <= _most)
            return value;

        Utils.SaveToFile(_file, "");
        return null;
    }
}

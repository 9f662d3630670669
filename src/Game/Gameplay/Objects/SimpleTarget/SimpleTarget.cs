namespace Scurry.Game.Gameplay;

/// A box for people of one colour.
public sealed class SimpleTarget(ColorType color) : Target(color);

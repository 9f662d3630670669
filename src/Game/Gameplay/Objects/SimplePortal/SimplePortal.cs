namespace Scurry.Game.Gameplay;

/// A hole for everybody of its colour.
public sealed class SimplePortal(ColorType color) : SingleColorPortal(color);

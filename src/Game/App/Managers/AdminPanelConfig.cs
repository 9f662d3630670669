namespace Scurry.Game.App;

/// The remote switch of the developer's options.
internal sealed record AdminPanelConfig(bool IsOpen, string? AdminPanelPassword);

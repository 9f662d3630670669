namespace Scurry.Game.App;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// What a server adds to the privacy page: a few words, and pages of its own. Both may be missing.
public sealed record SettingsContent(string? text, List<SettingsLink?>? links);

public sealed record SettingsLink(string? name, string? url);

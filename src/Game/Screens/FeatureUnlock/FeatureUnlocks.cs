/*
 * Keeps a fixed catalogue of level features, each with a name, a picture and a two-line
 * explanation. A feature is picked by its index in All, so the order of that list is part of the
 * contract with whoever holds such a number. Three entries also have fields of their own, because
 * the tutorial blocker refers to them directly. The same instances stand in the list, so a feature
 * found by index compares equal to its field.
 */
namespace Scurry.Game.Screens;

/// What new levels introduce. The level list calls them by their place here.
public sealed record FeatureUnlocks(string Name, string Picture, string Explanation)
{
    /// <summary>
    /// Static fields are initialised from top to bottom, so these three must stay above All. Below
    /// it they would still be null when the list is built, and the list would hold nulls.
    /// </summary>
    public static readonly FeatureUnlocks LockedHoles = new("Locked holes", "kind-locked-hole", "The key opens the lock.\nSend its people first!");
    public static readonly FeatureUnlocks Bombs = new("Bombs", "kind-bomb-hole", "Bring its people home\nbefore the bomb goes off!");
    public static readonly FeatureUnlocks Dynamite = new("Dynamite", "kind-dynamite-group", "Get them out\nbefore the dynamite goes off!");

    /// <summary>
    /// Counting starts at zero: 0 is Locked holes, 1 Frozen holes, 2 Bombs, 3 Dynamite. An entry
    /// put in or taken out in the middle shifts all that follow, so an index of 3 would suddenly
    /// explain something else. A new entry at the end shifts nothing.
    /// </summary>
    public static readonly IReadOnlyList<FeatureUnlocks> All =
    [
        LockedHoles,
        new("Frozen holes", "kind-frozen-hole", "Everybody who runs home\nmelts a bit of its ice."),
        Bombs,
        Dynamite,
        new("Roped people", "kind-roped-groups", "Where one goes,\nthe other follows."),
        new("Hidden people", "kind-hidden-group", "Who is it? Free somebody\nbeside them to find out."),
        new("Barriers", "kind-barrier", "Open, shut, open:\nthey change with every move."),
        new("Two colours", "kind-two-colour-hole", "This hole takes\nboth of its colours."),
        new("Laser shields", "kind-laser-hole", "Clear the people beside it,\nand the lasers go out."),
        new("Lockdown holes", "kind-lockdown-hole", "Don't forget this hole!\nAfter four other moves it shuts."),
        new("Closing holes", "kind-closing-hole", "It takes this many people,\nthen makes way."),
        new("Duo holes", "kind-duo-hole", "It changes its colour\nafter this many moves."),
        new("Layered holes", "kind-layered-hole", "First the inner colour,\nthen the outer one."),
        new("Frozen people", "kind-frozen-group", "Brrr! Others running home\nwill thaw them out."),
        new("Crates", "kind-box", "Crates never move.\nFind the way around!"),
        new("Pop-up crates", "kind-box-out", "They leave a crate behind.\nChoose the moment!"),
        new("Pins", "kind-pin", "Send its people home,\nand the pin comes out."),
        new("Tubes", "kind-tube", "The tube opens and shuts\nwith every move."),
        new("Traffic lights", "kind-red-lights", "Clear the people beside it,\nand the light turns green."),
        new("Vaults", "kind-forbidden-zone", "Send this many of its colour\nhome to open the doors."),
        new("Platforms", "kind-platform", "Clear the top.\nMore people hang below!"),
        new("Tunnels", "kind-tunnel", "One group leaves,\nand the next comes out."),
        new("Twin boxes", "kind-twin-boxes", "They only leave together.\nFill both!"),
        new("Mystery boxes", "kind-hidden-box", "A surprise! It shows\nits colour at the front."),
        new("Iced boxes", "kind-iced-box", "Everybody who runs home\nhelps to melt the ice."),
        new("Shutters", "kind-shutter", "Open, shut, open:\ncatch the right moment!"),
    ];
}

namespace Scurry.Game.Events;

/// The UFO that brings rainbows for wins in a row.
public sealed class UfoDropData
{
    public bool isActiveTest;
    public int activeLevel = 50;

    /// It fills the first slot instead of turning holes into rainbow holes.
    public bool newAlienDelivery;
    public int rainbowCapacityPerDrop = 16;

    /// One for each length of the streak, from 0 on.
    public List<UfoDropLevelData>? DropLevelsData;
}

public sealed class UfoDropLevelData
{
    /// Wins in a row.
    public int levelID;
    public int rainbowCount;

    /// The streak's row shows a rainbow here.
    public bool rainbowText;
}

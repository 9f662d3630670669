using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// The coins that the level was worth.
public sealed record LevelCompletedData(int Currency) : IBaseUIData;

/*
 * Makes a RedLights for a level record, which adds no settings.
 */
namespace Scurry.Game.Gameplay;

public sealed class RedLightsData : ObstacleData;

public sealed class RedLightsFactory : ItemFactory<RedLightsData>
{
    protected override GridItem Make(RedLightsData data) => new RedLights();
}

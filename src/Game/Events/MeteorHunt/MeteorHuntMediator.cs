using Scurry.Game.App;

namespace Scurry.Game.Events.MeteorHunt;

/// One hunt from its start to its end.
public sealed class MeteorHuntMediator(MeteorHuntSaveData saveData)
{
    public void AddTokens(int amount)
    {
        saveData.CurrentTokenCount += amount;
        ServiceLocator.DataManager.SaveStorage();
    }
}

/*
 * Adds the Meteor Hunt's group to the debug options, to add tokens, reset the event or force its
 * tutorial. The actions work on the manager that ServiceLocator holds, so they change the hunt
 * being played.
 */
using System.ComponentModel;
using Scurry.Engine;
using Scurry.Game.Events.MeteorHunt;

namespace Scurry.Game.App;

public sealed partial class DebugOptions
{
    [Category("Meteor Hunt"), Sort(0), DisplayName("Tokens to Add")]
    public int MeteorHuntTokensToAdd { get; set; } = 10;

    [Category("Meteor Hunt"), Sort(1)]
    public void AddMeteorHuntTokens()
    {
        ServiceLocator.MeteorHuntManager.Mediator.AddTokens(MeteorHuntTokensToAdd);
        Log.Info($"[Meteor Hunt] Added {MeteorHuntTokensToAdd} tokens");
    }

    [Category("Meteor Hunt"), Sort(2)]
    public void ResetMeteorHunt()
    {
        ServiceLocator.MeteorHuntManager.DebugClearAndRecheckConfig();
        Log.Info("[Meteor Hunt] Event reset and remote config rechecked");
    }

    [Category("Meteor Hunt"), Sort(3)]
    public void StartMeteorHuntTutorial()
    {
        var hunt = ServiceLocator.MeteorHuntManager;
        // The tutorial is built around the menu button, so without an active event and its button
        // there is nothing to show.
        if (!hunt.IsEventActive || hunt.MenuButton == null)
        {
            Log.Warning("MeteorHunt button not visible - must be on main menu");
            return;
        }

        ShowGame();
        var tutorials = ServiceLocator.TutorialSystemManager;
        // Forgetting the completion lets a tutorial that was already seen run again.
        tutorials.ResetTutorialCompletion(MeteorHuntTutorialDefinition.TutorialId);
        // Registered before the run, which finds it by its id. The button is handed over as a
        // function, so it is looked up when asked for.
        tutorials.RegisterTutorial(MeteorHuntTutorialDefinition.Create(() => hunt.MenuButton));
        tutorials.RunTutorialAsync(MeteorHuntTutorialDefinition.TutorialId).Forget();
        Log.Info("[Meteor Hunt] Started tutorial (forced)");
    }
}

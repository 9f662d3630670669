/*
 * Describes the one-stage tutorial that points at the orb's button during a level and completes
 * when the player clicks it.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Tutorials;

namespace Scurry.Game.Events.RainbowOrb;

/// The first time the orb can help.
public static class RainbowOrbInGameTutorialDefinition
{
    public const string TutorialId = "RainbowOrbInGameTutorial";

    /// <summary>
    /// The button is passed as a function, so the object can be looked up later than this call.
    /// </summary>
    public static TutorialDefinition Create(Func<SceneObject?> button) => TutorialBuilder.Create(TutorialId)
        .AddStage(stage => stage.WithId("HighlightInGameButton")
            .HighlightObject(button)
            .WithOverlayAlpha(0.6f)
            .WithArrow(ArrowOrientation.Top, offset: new Vector2(0, 50))
            .WithTextBoxAbsolute("Use the Rainbow Orb to clear a slot!", Vector2.Zero)
            .CompleteOnClickTarget())
        .Build();
}

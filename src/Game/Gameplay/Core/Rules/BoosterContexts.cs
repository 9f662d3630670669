namespace Scurry.Game.Gameplay;

public enum BoosterType
{
    ExtraSlot,
    Ufo,
    Rainbow,
}

/// One move of a rainbow hole.
public readonly record struct RainbowContext(Portal SelectedPortal, IReadOnlyList<Stickman> PickedStickmen);

/// One flight of the UFO. Nobody is picked yet while it looks for people around the one that was tapped.
public readonly record struct UfoContext(Stickman? ClickedStickman, IReadOnlyList<Stickman>? PickedStickmen);

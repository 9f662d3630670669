namespace Scurry.Game.App;

/// Nothing to see: swallows taps while the game changes from one screen to another.
public sealed class UiBlocker : BlockerBase
{
    public override bool TakesTaps => true;
}

/*
 * Lays out a scene with a ribbon, a toy and a card over a stage with characters. Build is sealed,
 * so a subclass shapes the scene only by its title, BuildCard and HasFriends; Card gives the usual
 * frame at the bottom.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// The crowned one has something to say: a ribbon above, a card below, and one button.
public abstract class PassScene(string title) : OverlayBase
{
    private readonly Toy _crown = new(PassLook.Experience, 200) { Anchor = Anchor.TopLeft };

    protected virtual bool HasFriends => true;

    protected sealed override UiElement Build() => new UiElement
    {
        new UiElement { TakesTaps = true },
        _crown,
        new Ribbon(title) { Anchor = Anchor.Top, Offset = new(0, 90), Size = new(900, 170) },
        BuildCard(),
    };

    protected abstract Panel BuildCard();

    protected static Panel Card(float height, params UiElement[] parts) =>
        new(PanelStyle.Frame) { Size = new(920, height), Anchor = Anchor.Bottom, Offset = new(0, -110), Children = { parts } };

    protected override void OnShown()
    {
        // _crown goes to the stage builder too, so it must be the same toy that Build lays out.
        new PageWorld(this, CrownedOne.BuildStage(_crown, y: 958, size: 1.75f, HasFriends)).Open();
        base.OnShown();
    }
}

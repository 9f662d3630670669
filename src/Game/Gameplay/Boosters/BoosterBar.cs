/*
 * Lines up three booster buttons and lets them rise into place one after another when
 * PlayEnterAnimation is called.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Gameplay;

/// The three boosters below the board. They hop in when the level opens.
public sealed class BoosterBar : UiElement, IEnterAnimation
{
    private const float Distance = 262;
    private const float EnterSeconds = 0.725f;
    private const float Below = 420;

    private readonly BoosterButton[] _buttons =
    [
        new(BoosterType.ExtraSlot, ButtonStyle.Pink),
        new(BoosterType.Rainbow, ButtonStyle.Violet),
        new(BoosterType.Ufo, ButtonStyle.Sky),
    ];

    public BoosterBar()
    {
        // The 3 must match the number of buttons below.
        Size = new Vector2(3 * Distance, 200);
        Add(_buttons);
    }

    public void PlayEnterAnimation()
    {
        for (int i = 0; i < _buttons.Length; i++)
        {
            var button = _buttons[i];
            Tween.StopAll(button);
            // Gives -262, 0 and 262, so the middle button sits at the centre.
            var place = new Vector2((i - 1) * Distance, 0);
            // Set at once, since later buttons wait up to 0.12 seconds for their tween and would
            // otherwise show in place first.
            button.Offset = place + new Vector2(0, Below);
            // OutBack carries t past 1 for a while, so a button rises above its place and then
            // settles.
            Tween.Run(button, EnterSeconds, t => button.Offset = place + new Vector2(0, Below * (1 - t)), Ease.OutBack).After(i * 0.06f);
        }
    }
}

/*
 * Shows a strip with a quest's picture, its description and a tick at the top of the menu, holds
 * it there, fades it out and removes it. The constructor is private, so Show is the way in: it
 * builds the strip, hangs it in the given menu and drives the timing. Its task ends a short pause
 * after the fade, so a caller that awaits it before the next call gets one strip at a time.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;
using static Scurry.Game.Events.WeeklyQuest.WeeklyEventStorageData;

namespace Scurry.Game.Events.WeeklyQuest;

/// Tells in the menu that a quest is done.
internal sealed class QuestNotificationView : Panel
{
    private const float SlideSeconds = 0.5f;
    private const float StaySeconds = 1.5f;
    private const float FadeSeconds = 0.3f;
    private const float PauseSeconds = 0.4f;

    private QuestNotificationView(QuestProgress quest)
        : base(PanelStyle.Green with { Gloss = false, Radius = 44 })
    {
        Size = new(720, 128);
        Anchor = Anchor.Top;
        Offset = new(0, -200);
        TakesTaps = false;
        var picture = QuestPicture.Of(quest, 116);
        (picture.Anchor, picture.Offset) = (Anchor.Left, new(22, -4));
        Add(picture);
        Add(new Label(quest.Description ?? "") { Style = TextStyle.Outlined(54, 0x117324), Size = new(450, 100), Offset = new(20, 0), SmallestSize = 30, Wraps = false });
        Add(new Tick(72) { Anchor = Anchor.Right, Offset = new(-26, 0) });
    }

    /// Ends when there is room for the next one.
    public static async Task Show(QuestProgress quest, UiElement menu, CancellationToken visit)
    {
        var strip = new QuestNotificationView(quest);
        menu.Add(strip);
        try
        {
            Feedback.Moment("star-3");
            _ = Tween.Slide(strip, new(0, 300), SlideSeconds, Ease.OutBack);
            // The tweens are not awaited; the waits keep the time instead: 0.5 + 1.5 = 2 seconds
            // here, then 0.3 + 0.4 = 0.7 for the fade and the pause.
            await Wait.Seconds(SlideSeconds + StaySeconds, visit);
            _ = Tween.Fade(strip, 0, FadeSeconds, Ease.InOutQuad);
            await Wait.Seconds(FadeSeconds + PauseSeconds, visit);
        }
        finally
        {
            // In a finally, so a visit cancelled during a wait leaves no strip behind in the menu.
            strip.Object.Destroy();
        }
    }
}

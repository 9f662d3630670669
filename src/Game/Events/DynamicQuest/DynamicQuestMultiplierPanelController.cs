/*
 * Shows a plate for each multiplier tier in a row, and a golden sign over the one a streak has
 * reached. The constructor builds the plates and sets the sign at once through Show, while Slide
 * moves it with sound and sparkles. Both take the tier from ReachedBy and its position from
 * PlaceOf.
 */
using System.Globalization;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Events.DynamicQuest;

/// What wins in a row bring, side by side. The golden sign stands on what the player has reached.
public sealed class DynamicQuestMultiplierPanelController : UiElement
{
    private const float Step = 134;
    private const float SlideSeconds = 0.25f;

    /// <summary>
    /// Sorted by threshold, which lets an index serve as place in the row and as result of
    /// ReachedBy.
    /// </summary>
    private readonly IReadOnlyList<MultiplierTierDefinition> _tiers = DynamicQuestMultiplierService.InOrder(JsonController.DynamicQuestConfig.multiplierTiers);
    private readonly Label _text = new() { Style = TextStyle.Outlined(62, 0xa64b00), Wraps = false };
    private readonly Panel _sign;

    public DynamicQuestMultiplierPanelController(int streak = 0)
    {
        Size = new(Step * _tiers.Count + 22, 112);
        Add(_tiers.Select((tier, i) => new Panel(PanelStyle.Night with { EdgeWidth = 4, Radius = 26 })
        {
            Size = new(Step, 84),
            Offset = new(PlaceOf(i), 0),
            TakesTaps = false,
            Children = { new Label(Write(tier)) { Style = TextStyle.Outlined(42, 0x1f1560) with { Colour = 0xcfc6ff }, Wraps = false } },
        }));
        Add(_sign = new Panel(PanelStyle.Gold with { Radius = 40 }) { Size = new(156, 112), TakesTaps = false, Children = { _text } });
        Show(streak);
    }

    public void Show(int streak)
    {
        int reached = ReachedBy(streak);
        _sign.Active = reached >= 0;
        if (reached < 0)
            return;

        _sign.Offset = new(PlaceOf(reached), 0);
        _text.Text = Write(_tiers[reached]);
    }

    /// To where one more win has led.
    public void Slide(int streak)
    {
        int reached = ReachedBy(streak);
        // The written texts are compared, so a win that leaves the multiplier as it was moves
        // nothing.
        if (reached < 0 || _text.Text == Write(_tiers[reached]))
            return;

        Feedback.Sound(SoundType.Token2);
        _sign.Active = true;
        _text.Text = Write(_tiers[reached]);
        _ = Tween.SlideX(_sign, PlaceOf(reached), SlideSeconds, Ease.OutCubic);
        _sign.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(10));
    }

    private static string Write(MultiplierTierDefinition tier) => string.Create(CultureInfo.InvariantCulture, $"x{tier.multiplier:0.##}");

    /// <summary>
    /// Index of the last tier reached, or -1 for none: thresholds 0, 2 and 4 with a streak of 3
    /// count two tiers and give 1.
    /// </summary>
    private int ReachedBy(int streak) => _tiers.Count(tier => tier.streakThreshold <= streak) - 1;

    /// <summary>
    /// Centres the row on 0: three tiers stand at -134, 0 and 134.
    /// </summary>
    private float PlaceOf(int tier) => (tier - (_tiers.Count - 1) / 2f) * Step;
}

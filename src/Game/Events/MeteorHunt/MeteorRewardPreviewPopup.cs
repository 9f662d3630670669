/*
 * Builds a scrolling list of the rewards, marks the reached ones and opens at the player's place.
 * The constructor works out that place as a share of the scroll way, OnStart jumps there, and
 * OnFrame glides back to it once a drag has run out.
 */
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Events.MeteorHunt;

/// All prizes of the hunt, in their order. A tap beside them closes the list.
public sealed class MeteorRewardPreviewPopup : UiElement
{
    private const float SlowSpeed = 50;
    private const float SnapSpeed = 10;

    private readonly ScrollView _list = new() { Size = new(800, 1060), Anchor = Anchor.Top, Offset = new(0, 112) };
    private readonly float _current;
    private bool _wasDragged;

    public MeteorRewardPreviewPopup(MeteorHuntSaveData hunt)
    {
        var rewards = hunt.CurrentEvent?.RewardList ?? [];
        int reached = hunt.UnlockedRewardCount;
        // With 11 rewards and 5 reached this is 0.5. All 11 reached would give 1.1, hence the cap,
        // and a single reward would divide by zero, hence the 0.
        _current = rewards.Count > 1 ? Math.Min(1, reached / (rewards.Count - 1f)) : 0;
        var steps = new PrizeSteps();
        steps.Show([.. rewards.Select(static (reward, i) => ($"{i + 1}", (IReadOnlyList<ItemData>)[.. reward.Items!.Select(static item => item.ToItemData())]))], reached);
        _list.Add([new UiElement { Size = new(1, 1) }, steps, new UiElement { Size = new(1, 1) }]);
        // Cleared while the list is being dragged, or OnFrame would pull against the finger.
        _list.DragStarted += () => _wasDragged = false;
        _list.DragEnded += () => _wasDragged = true;

        var shade = new Shade();
        shade.Tapped += Object.Destroy;
        Add(shade);
        Add(new PopupFrame("Prizes", Object.Destroy) { Size = new(860, 1230), Children = { _list } });
    }

    protected override void OnStart()
    {
        _list.LayoutNow();
        _list.NormalisedPosition = _current;
    }

    /// Whoever has looked around comes back to the next prize.
    protected override void OnFrame()
    {
        if (_wasDragged && _list.Velocity.Length() < SlowSpeed && MathF.Abs(_list.NormalisedPosition - _current) > 0.001f)
            _list.NormalisedPosition = float.Lerp(_list.NormalisedPosition, _current, Math.Clamp(Time.UnscaledDelta * SnapSpeed, 0, 1));
    }
}

/*
 * Shows one booster with its count, lock or tick, and turns taps into requests to the
 * BoosterManager. The manager holds the state: its events and the data manager's lead to Refresh,
 * which reads everything anew and sets all the parts. ShowUse adds the golden look while the
 * booster is active, and Refresh takes it off again. A static table tells other code which button
 * is on the screen.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.App;
using Scurry.Game.Economy;
using Scurry.Game.Screens;

namespace Scurry.Game.Gameplay;

/// Calls a booster, or sends it away while it waits to be aimed. Shows how many are left.
public sealed class BoosterButton : Button
{
    /// <summary>
    /// Filled in OnEnabled and cleared in OnDisabled; if two buttons share a type, the one enabled
    /// last counts.
    /// </summary>
    private static readonly PerGame<Dictionary<BoosterType, BoosterButton>> _shown = new(static () => []);

    private readonly Label _count = new() { Style = TextStyle.Outlined(46, 0x117324), Anchor = Anchor.Centre };
    private readonly ButtonStyle _colours;
    private readonly Picture _icon;
    private readonly Label _unlockLevel = new() { Style = TextStyle.Small with { Size = 33 }, Wraps = false, Offset = new(0, 56) };
    private readonly Picture _lock = new("lock") { Size = new(92, 92), Offset = new(0, -16) };
    private readonly Panel _badge;
    private readonly Tick _used = new(72) { Anchor = Anchor.BottomRight, Offset = new(14, 10) };
    private readonly Picture _advertHint = new("television") { Size = new(64, 64), Anchor = Anchor.TopRight, Offset = new(10, -10) };

    public BoosterButton(BoosterType type, ButtonStyle style)
    {
        Type = type;
        Name = BoosterWords.Of(type).Name;
        _colours = style;
        KeepsColours = true;
        Size = new Vector2(168);
        Radius = 84;
        Add(_icon = new Picture(BoosterWords.Of(type).Picture) { Size = new(116, 116), Offset = new(0, -4) });
        // Hangs under the lock, so the level text shows and hides with it.
        _lock.Add(_unlockLevel);
        Add(_lock);
        Add(_badge = new Panel(PanelStyle.Green)
        {
            Size = new(72, 72),
            Anchor = Anchor.BottomRight,
            Offset = new(14, 10),
            TakesTaps = false,
            Children = { _count },
        });
        Add(_used);
        Add(_advertHint);
    }

    public BoosterType Type { get; }

    private static BoosterManager Boosters => ServiceLocator.BoosterManager;

    /// Why a tap does nothing.
    private string? Refusal =>
        !IsUnlocked ? $"Unlock at Lvl. {Boosters.GetActiveLevel(Type)}"
        : Interactable ? null
        : "Only one in each level";

    /// <summary>
    /// Reaching the level is enough: with an active level of 5, level 5 itself already unlocks.
    /// </summary>
    private bool IsUnlocked => Boosters.GetCurrentLevel() >= Boosters.GetActiveLevel(Type);

    /// The one on the screen, for guided tours to point at.
    public static BoosterButton? Of(BoosterType type) => _shown.Value.GetValueOrDefault(type);

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(ServiceLocator.DataManager.OnBoosterChanged, Refresh);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _shown.Value[Type] = this;
        Boosters.OnBoosterUsed += ShowUse;
        Boosters.OnBoosterCompleted += Refresh;
        Boosters.OnLevelConfigured += Refresh;
        // Catches up on what changed while the button was disabled and heard none of these events.
        Refresh();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Another button of this type may have taken the entry since; then it must stay.
        if (Of(Type) == this)
            _shown.Value.Remove(Type);

        Boosters.OnBoosterUsed -= ShowUse;
        Boosters.OnBoosterCompleted -= Refresh;
        Boosters.OnLevelConfigured -= Refresh;
    }

    protected override void OnTapped()
    {
        base.OnTapped();
        if (Refusal is { } words)
        {
            Feedback.Sound(SoundType.WrongMove);
            FloatingTextService.Show(words, this, new(0, -110)).Forget();
            return;
        }

        // Must be asked before the cancelling, which may change the active type. A tap on the
        // waiting booster only sends it away; with Ufo waiting, a tap on Rainbow cancels Ufo and
        // then requests Rainbow.
        bool wasOurs = Boosters.ActiveBoosterType == Type;
        Boosters.CancelActiveBooster();
        if (!wasOurs)
            Boosters.RequestUseBooster(Type);

        Refresh();
    }

    private void ShowUse(BoosterType type)
    {
        // The event comes for every type, and a booster that is no longer active gets no glow.
        if (type != Type || Boosters.ActiveBoosterType != type)
            return;

        Style = ButtonStyle.Gold;
        // Runs without end until Refresh finds another type, or none, active.
        Tween.Scale(_icon, 1.15f, 0.4f, Ease.InOutSine).Forever(yoyo: true);
    }

    private void Refresh()
    {
        int count = Boosters.GetBoosterCount(Type);
        bool isUnlocked = IsUnlocked;
        if (Boosters.ActiveBoosterType != Type)
        {
            // The endless tween has to stop first, or it would overwrite the scale set next.
            Tween.StopAll(_icon.Object);
            _icon.LocalScale = Vector3.One;
            Style = isUnlocked ? _colours : ButtonStyle.Grey;
        }

        // Set before the lines below, which read it for tick and badge; Refusal reads it too at
        // the next tap.
        Interactable = !Boosters.IsBoosterLimitReachedForLevel(Type);
        // A count of 3 shows "3", while zero shows "+".
        _count.Text = count > 0 ? count.ToString(System.Globalization.CultureInfo.InvariantCulture) : "+";
        _lock.Active = !isUnlocked;
        _unlockLevel.Text = $"Level {Boosters.GetActiveLevel(Type)}";
        _icon.Active = isUnlocked;
        _used.Active = !Interactable;
        // Badge and tick share a corner; opposite conditions on Interactable keep them from
        // showing together.
        _badge.Active = isUnlocked && Interactable;
        _advertHint.Active = isUnlocked && count == 0 && BoosterRewardedService.IsHintIconVisible(Type);
        PresentWhenNew();
    }

    /// In the first level that has it, until the player has taken the first ones.
    private void PresentWhenNew()
    {
        // Asks for the very level, not for at least that level, so later levels don't bring the
        // popup up. Refresh runs often, and Presented is what ends the repetition.
        if (Boosters.GetCurrentLevel() == Boosters.GetActiveLevel(Type) && !BoosterRecord.Current.Presented.Contains(Type))
            ServiceLocator.UIManager.Switch(UITypes.BoosterUnlockPopup, new BoosterUnlockPopupData(Type));
    }
}

/*
 * Shows one reward as a picture with its amount over it and a bonus mark that starts hidden.
 * SetData asks RewardSpriteProvider for sprite and text and hands them to Set, which makes the
 * item active; without a sprite it logs a warning and turns the item off. Set also clears the
 * bonus mark, so SetBonusIndicator(true) has to come after it.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Economy;

namespace Scurry.Game.Screens;

/// One reward: its picture, and over its lower edge how much of it.
public sealed class RewardItem : UiElement
{
    private readonly Toy _icon;
    private readonly Label _amount = new() { Anchor = Anchor.Bottom, Wraps = false };
    private readonly Picture _bonus = new("sparkles") { Size = new(52), Anchor = Anchor.TopRight, Active = false };

    public RewardItem(float size = 150)
    {
        Size = new Vector2(size);
        // Three tenths of the size, but at least 44: 150 gives 45, while 120 would give 36 and
        // gets 44.
        _amount.Style = TextStyle.Outlined(MathF.Max(44, size * 0.3f), 0x3a2098);
        Add(_icon = new Toy("", size / 1.2f) { Anchor = Anchor.Top });
        Add(_amount);
        Add(_bonus);
    }

    public RewardItem(ItemData? reward, float size = 150)
        : this(size) => SetData(reward);

    public string IconSprite => _icon.Sprite;

    public TextStyle AmountStyle
    {
        set => _amount.Style = value;
    }

    protected override Anchor DefaultAnchor => Anchor.Centre;

    /// A reward with nothing in it hides its place.
    public void SetData(ItemData? reward)
    {
        if (RewardSpriteProvider.GetForReward(reward) is { } sprite)
        {
            // GetForReward answers null for a null reward, so having a sprite proves that reward
            // is there.
            Set(sprite, RewardSpriteProvider.FormatAmount(reward!));
            return;
        }

        Log.Warning($"[RewardItem] '{Name}' deactivated — {(reward == null ? "ItemData was null." : "no sprite resolved.")}");
        SetActiveState(false);
    }

    public void Set(string sprite, string amount)
    {
        _icon.Sprite = sprite;
        _amount.Text = amount;
        SetBonusIndicator(false);
        SetActiveState(true);
    }

    public void SetBonusIndicator(bool isShown) => _bonus.Active = isShown;

    public void SetActiveState(bool isActive) => Active = isActive;
}

/*
 * Starts one flight for each part of a reward that has something to show. Coins go through the
 * CurrencyView, the other kinds through ParticleService with a style for hearts or one for the
 * rest. Play ends when all flights have ended, and its task can be handed to Leave, which hides
 * the card meanwhile and closes the popup afterwards.
 */
using System.Globalization;
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Economy;

/// A whole reward leaves for wherever the player will find it, one part after the other.
public static class RewardFlights
{
    private const float Pause = 0.1f;

    private static readonly FlightStyle _heart = new() { Duration = 0.9f, Ease = Ease.InCubic, SpreadRadius = 61, SpreadDuration = 0.36f, UseScale = true, UseFade = true, UseTargetSize = true, Landed = static () => Feedback.Moment("heart-gained") };
    private static readonly FlightStyle _other = new() { Duration = 0.5f, Ease = Ease.InCubic, SpreadRadius = 147, SpreadDuration = 0.36f, UseScale = true, UseFade = true, ScaleMultiplier = 3, Landed = static () => Feedback.Sound(SoundType.Token) };

    /// The counter has to expect the coins.
    public static async Task Play(IEnumerable<(ItemData Reward, Vector2 From)> rewards, CurrencyView counter)
    {
        List<Task> flights = [];
        // Copied first, as the loop waits between parts and the caller's list could change
        // meanwhile.
        foreach (var (reward, from) in rewards.ToArray())
        {
            // A part that gives no flight, such as a quantity of 0 or a Rewarded, costs no pause
            // either.
            if (Fly(reward, from, counter) is not { } flight)
                continue;

            flights.Add(flight);
            await Wait.Seconds(Pause, counter.Lifetime);
        }

        await Task.WhenAll(flights);
    }

    /// The card goes at once, its popup when everything has arrived.
    public static async Task Leave(UIBase popup, PopupFrame card, Shade shade, Task flights)
    {
        _ = card.PopOut();
        _ = Tween.Fade(shade, 0, 0.2f);
        try
        {
            await flights;
        }
        finally
        {
            // Also reached when a flight fails or is cancelled, so the popup does not stay open
            // behind its hidden card; the exception still goes on to the caller.
            popup.Close();
        }
    }

    /// <summary>
    /// The arm for the quantity has to stay first: even a pass or NoAds flies only with a quantity
    /// above 0.
    /// </summary>
    private static Task? Fly(ItemData reward, Vector2 from, CurrencyView counter) => reward.ItemType switch
    {
        _ when reward.Quantity <= 0 => null,
        ItemType.Coin => counter.Receive(reward.Quantity, from),
        ItemType.HeartMinutes or ItemType.FullHeart or ItemType.MaxHealth => ParticleService.PlayFloating(ItemSpriteType.Heart, from, _heart),
        ItemType.UfoBooster => Fly(ItemSpriteType.UfoBooster, from, reward.Quantity),
        ItemType.RainbowBooster => Fly(ItemSpriteType.RainbowBooster, from, reward.Quantity),
        ItemType.ExtraSlot => Fly(ItemSpriteType.ExtraSlotBooster, from, reward.Quantity),
        ItemType.X2BonusMinutes => Fly(ItemSpriteType.X2Bonus, from),
        ItemType.PremiumPass => Fly(ItemSpriteType.PremiumPass, from),
        ItemType.NoAds => Fly(ItemSpriteType.NoAds, from),
        _ => null,
    };

    /// <summary>
    /// An amount of 3 is shown as "x3"; 0 means no words, as for passes and minutes.
    /// </summary>
    private static Task Fly(ItemSpriteType type, Vector2 from, int amount = 0) =>
        ParticleService.PlayFloating(type, from, _other with { AmountText = amount == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"x{amount}") });
}

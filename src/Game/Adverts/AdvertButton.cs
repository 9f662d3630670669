/*
 * Turns a tap into one rewarded advert and reports an earned reward to the callback given at
 * construction. Setup numbers the offers and a watch remembers the number it began with, so a
 * reward that arrives after a newer Setup is still reported, but with false.
 */
using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Adverts;

/// Something for watching an advert. It is told whether the offer still stands when the advert has been watched.
public sealed class AdvertButton : Button
{
    private readonly string _placement;
    private readonly Action<bool> _earned;
    private readonly Label _words;
    private int _offer;

    public AdvertButton(string placement, string words, Action<bool> earned)
    {
        (_placement, _earned) = (placement, earned);
        Name = "Watch advert";
        Style = ButtonStyle.Violet;
        Size = new Vector2(460, 120);
        Add(new Row
        {
            Children =
            {
                new Picture("television") { Size = new Vector2(84) },
                (_words = new Label(words) { Style = TextStyle.Outlined(56, 0x47209a), Wraps = false }),
            },
        });
    }

    public string Words
    {
        set => _words.Text = value;
    }

    /// A new offer begins, or there is none.
    public void Setup(bool isOffered)
    {
        _offer++;
        Interactable = true;
        Active = isOffered;
    }

    protected override void OnTapped()
    {
        if (!Interactable || !RewardedAdvert.IsAvailable)
            return;

        Watch(_offer).Forget();
        base.OnTapped();
    }

    private async Task Watch(int offer)
    {
        // OnTapped checks this, so a second tap can't start another advert meanwhile.
        Interactable = false;
        bool isEarned = await RewardedAdvert.Watch(_placement);
        // If Setup ran during the watch, offer 1 meets _offer 2: the button stays as the new offer
        // left it.
        if (offer == _offer)
            Interactable = true;

        if (isEarned)
            _earned(offer == _offer);
    }
}

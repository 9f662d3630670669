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
    private bool _isWatching;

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
        _isWatching = false;
        Active = isOffered;
    }

    protected override void OnTapped()
    {
        base.OnTapped();
        if (Interactable && !_isWatching && RewardedAdvert.IsAvailable)
            Watch(_offer).Forget();
    }

    private async Task Watch(int offer)
    {
        _isWatching = true;
        bool isEarned = await RewardedAdvert.Watch(_placement);
        if (offer == _offer)
            _isWatching = false;

        if (isEarned)
            _earned(offer == _offer);
    }
}

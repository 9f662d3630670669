using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Some more seconds for watching an advert. It is there only when that is on offer.
public sealed class RewardedContinueButton : Button
{
    private const string Placement = "ego_rewarded";

    private readonly Action _rewarded;

    /// An answer counts for the offer under which the advert was asked for.
    private int _offer;
    private bool _isWatching;

    public RewardedContinueButton(Action rewarded)
    {
        _rewarded = rewarded;
        Name = "Watch advert";
        Style = ButtonStyle.Violet;
        Size = new(460, 120);
        Add(new Row { Children = { new Picture("television") { Size = new(84) }, new Label("Free") { Style = TextStyle.Outlined(56, 0x47209a) } } });
    }

    private static int Level => ServiceLocator.DataManager.level;

    public void Setup()
    {
        _offer++;
        _isWatching = false;
        Active = EgoRewardedService.CanShow(Level);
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
        bool isEarned = await RewardedAdvert.Watch(Placement);
        if (offer != _offer)
            return;

        _isWatching = false;
        if (!isEarned)
            return;

        EgoRewardedService.RegisterWatched(Level);
        Active = false;
        _rewarded();
    }
}

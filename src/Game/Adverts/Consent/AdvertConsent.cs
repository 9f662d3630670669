/*
 * Holds the player's two privacy answers, passes them to the mediation and tells the owner
 * whenever one changes. Stored answers are passed on at construction, unless a consent platform
 * has answered; later ones arrive through the two events and go through Change.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Adverts;

/// What the player lets advert networks know. Who has not answered has nothing against it.
internal sealed class AdvertConsent
{
    private readonly IMediation _mediation;
    private readonly Action<bool> _changed;
    private bool? _personal = Utils.TryGetPersonalizedAdsGdprConsent();
    private bool? _sale = Utils.TryGetPersonalizedAdsCcpaConsent();

    public AdvertConsent(IMediation mediation, Component listener, Action<bool> changed)
    {
        (_mediation, _changed) = (mediation, changed);
        if (_personal is { } personal && !HasPlatform)
            TellPersonal(personal);

        if (_sale is { } sale && !HasPlatform)
            TellSale(sale);

        RarodoComplianceManager.OnGDPRStateChangeEvent.Listen(accepted => Change(ref _personal, accepted, TellPersonal), listener);
        RarodoComplianceManager.OnCCPAStateChangeEvent.Listen(accepted => Change(ref _sale, accepted, TellSale), listener);
    }

    /// The networks hear from the platform itself what was answered there.
    private static bool HasPlatform => ConsentAnswers.Current.HasDeniedAll != null;

    /// <summary>
    /// Compared with true and false outright, so that null, no answer yet, counts as allowed.
    /// </summary>
    public bool IsAllowed => ConsentAnswers.Current.HasDeniedAll != true && _personal != false && _sale != false;

    private void Change(ref bool? answer, bool accepted, Action<bool> tell)
    {
        // Stored first, because IsAllowed below reads the field behind this reference.
        answer = accepted;
        tell(accepted);
        _changed(IsAllowed);
    }

    private void TellPersonal(bool isAllowed) => _mediation.Set("has_user_consent", isAllowed.ToString());

    /// <summary>
    /// The setting asks the opposite question, so an allowed sale is sent as "False".
    /// </summary>
    private void TellSale(bool isAllowed) => _mediation.Set("do_not_sell", (!isAllowed).ToString());
}

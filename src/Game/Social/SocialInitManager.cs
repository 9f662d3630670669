/*
 * Starts the social services and notes when they are ready. OnCreated attaches the listeners and
 * OnStart calls Init, which may raise its signals only after that.
 */
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.RarodoSocial;

/// Brings the player in touch with others as soon as the game has started.
public sealed class SocialInitManager : Component
{
    private static readonly PerGame<SocialInitManager?> _instance = new(static () => null);

    public static SocialInitManager? Instance => _instance.Value;

    /// <summary>
    /// Also true after an offline start with a known profile, when Social.IsInitialized stays
    /// false.
    /// </summary>
    public bool SocialInitialized { get; private set; }

    protected override void OnCreated()
    {
        _instance.Value = this;
        Listen(Social.Instance.OnInitializeCallback, () => SocialInitialized = true);
        Listen(Social.Instance.OnInitializeFailedCallback, static message => Log.Error(message));
    }

    protected override void OnStart()
    {
        // Must come before Init, which asks for the profile right away.
        LocalProfile.Offer();
        Social.Instance.Init(new SocialConfig(BackendSettings.Current.SocialEnvironment));
    }
}

/*
 * Tells where progress is kept, offers two consent switches, and adds words and links fetched
 * while the popup is open. The constructor builds the content and the card once, and Build only
 * hands the card over. Each showing puts up a loading text and starts Ask without waiting for it;
 * the answer or the failure then replaces that text through Show.
 */
using Scurry.Engine;
using Scurry.Game.Adverts;
using Scurry.Game.Analytics;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Says where the player's progress goes, and lets them choose what adverts may know. A server can add words and pages.
public sealed class PrivacyPopup : PopupBase
{
    /// <summary>
    /// Both places the column and counts in the card's height, so the two stay in step.
    /// </summary>
    private const float Top = 130;
    /// <summary>
    /// The button is 140 tall and ends 60 above the lower edge, which leaves 50 between it and the
    /// content.
    /// </summary>
    private const float Foot = 250;

    private readonly Label _news = new() { Width = 680, Style = TextStyle.Small };
    private readonly Column _links = new() { Gap = 20 };
    private readonly Column _content;
    private readonly PopupFrame _card;

    public PrivacyPopup()
    {
        // The switches show off only where the consent reads false, so an answer not given yet
        // shows as on.
        _content = new Column
        {
            Anchor = Anchor.Top,
            Offset = new(0, Top),
            Gap = 30,
            Children =
            {
                new Picture("shield") { Size = new(170) },
                new Label(BackendSettings.Current.HasHost("backend")
                    ? "Your progress and how you play are sent to the server in your settings file. It keeps a copy of your save."
                    : "Your progress stays on this computer, and nothing is sent. Should that ever change, your choice here counts.") { Width = 680 },
                new SettingRow("television", "Personal ads", static _ => Utils.TryGetPersonalizedAdsGdprConsent() != false, RarodoComplianceManager.SetGdprConsent),
                new SettingRow("handshake", "Data sharing", static _ => Utils.TryGetPersonalizedAdsCcpaConsent() != false, RarodoComplianceManager.SetCcpaConsent),
                _news,
                _links,
            },
        };
        _card = new PopupFrame("Privacy", Close) { _content, new Button("OK", Close) { Size = new(420, 140), Anchor = Anchor.Bottom, Offset = new(0, -60) } };
    }

    protected override UiElement Build() => _card;

    protected override void OnShown()
    {
        base.OnShown();
        Show("Loading...", []);
        Ask().Forget();
    }

    private async Task Ask()
    {
        var answer = await RarodoCore.Instance!.GetSettingsContent();
        if (answer.data is { } content)
        {
            Show(content.text ?? "", content.links ?? []);
            return;
        }

        Log.Warning($"Settings Error: {answer.responseCode} {answer.errorMessage}");
        Show("Something went wrong.\nPlease try again.", []);
    }

    private void Show(string news, List<SettingsLink?> links)
    {
        _news.Text = news;
        _news.Active = news != "";
        _links.Clear();
        // OfType drops the null entries that the list may hold.
        foreach (var link in links.OfType<SettingsLink>())
            _links.Add(new DoorRow("globe", link.name ?? "", () => Rarodo.OpenURL(link.url ?? "")));

        _links.Active = links.Count > 0;
        // Measured last, because the text and links set above decide how tall the content is.
        // Content 900 tall gives a card of 130 + 900 + 250 = 1280.
        _card.Height = Top + _content.PreferredSize.Y + Foot;
    }
}

/*
 * Builds the menu button and keeps it in step with the hunt's record. MeteorHuntManager calls
 * Build for a visit and has RefreshView listen to its timer, token and board signals, so a refresh
 * can come when no button exists. The multiplier sign is separate: it compares the wins remembered
 * here with those in the record.
 */
using Scurry.Engine;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.MeteorHunt;

/// The hunt's place in the menu: soon, running, or waiting for its end.
public sealed class MeteorHuntMainMenuButtonView(MeteorHuntManager manager)
{
    /// So many tokens are worth a visit.
    private const int MeteorTarget = 7;

    private const float SignDistance = 166;

    /// <summary>
    /// Kept in memory only, with the hunt's ID, so that wins from another hunt count as 0.
    /// </summary>
    private (string? Hunt, int Wins) _lastSeen;

    /// Made anew for each visit to the menu.
    public EventButton? Button { get; private set; }

    private MeteorHuntSaveData Hunt => manager.Mediator.SaveData;

    /// <summary>
    /// On a shuffled board, opened meteors lower the need: with 3 open and a gem multiplier of 2,
    /// (7 - 3) * 2 = 8 tokens are enough. With 7 or more open it is false.
    /// </summary>
    private bool IsWorthAVisit => Hunt.IsStageShuffled
        ? MeteorTarget - Hunt.RevealedItemIndices.Count is > 0 and var left && Hunt.CurrentTokenCount >= left * Hunt.GemMultiplier
        : Hunt.CurrentTokenCount >= MeteorTarget;

    public EventButton Build()
    {
        Button = new EventButton("comet", ButtonStyle.Violet, static () => ServiceLocator.UIManager.Show(UITypes.MeteorHuntOverlay)) { Name = "Meteor Hunt" };
        RefreshView();
        return Button;
    }

    public void RefreshView()
    {
        if (Button is not { Exists: true } button)
            return;

        bool isOpen = manager.IsEventActive || Hunt.IsExpired;
        int unlockLevel = manager.HasHunt ? 0 : manager.GetNextEventEntranceLevel(ServiceLocator.DataManager.level);
        // A hunt that neither runs nor has expired, such as one won early, turns the button off,
        // as its unlock level is 0.
        button.Active = isOpen || unlockLevel > 0;
        button.Style = isOpen ? ButtonStyle.Violet : ButtonStyle.Grey;
        button.UnlockLevel = unlockLevel;
        if (isOpen)
            (button.TimeLeft, button.Waiting) = (Hunt.TimeLeft, IsWorthAVisit ? "!" : "");
    }

    /// Wins in a row now bring more than at the last visit: it slides out towards the middle, rises, and slides back.
    public void CheckAndShowMultiplierNotification()
    {
        int wins = _lastSeen.Hunt == Hunt.EventID ? _lastSeen.Wins : 0;
        // Stored before the checks below, so a rise that comes while no button is running is not
        // shown later.
        _lastSeen = (Hunt.EventID, Hunt.ConsecutiveWins);
        int before = Tokens(wins), now = Tokens(Hunt.ConsecutiveWins);
        if (now <= before || Button is not { IsRunning: true } button)
            return;

        var text = new Label($"x{before}") { Style = TextStyle.Outlined(56, 0xa64b00) };
        var sign = new Panel(PanelStyle.Gold) { Size = new(140, 84), TakesTaps = false, Alpha = 0, Children = { text } };
        button.Add(sign);
        // A button in the left half sends the sign right, one in the right half sends it left.
        float aside = button.ScreenRect.Centre.X < PlayerInput.DesignSize.X / 2 ? SignDistance : -SignDistance;
        new Sequence(sign)
            .Append(Tween.SlideX(sign, aside, 0.4f, Ease.OutBack))
            .Join(Tween.Fade(sign, 1, 0.2f))
            .Call(() =>
            {
                Feedback.Sound(SoundType.Token2);
                text.Text = $"x{now}";
                text.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(10));
            })
            .Append(Tween.PunchScale(text, 0.3f, 0.3f, 5, 0.5f))
            .Wait(1.2f)
            .Append(Tween.SlideX(sign, 0, 0.4f, Ease.InQuad))
            .Join(Tween.Fade(sign, 0, 0.4f, Ease.InQuad))
            .Then(sign.Object.Destroy);
    }

    /// <summary>
    /// Counts the win to come, as the manager's TokenMultiplier does, so the sign shows what the
    /// next win brings.
    /// </summary>
    private int Tokens(int wins) => TokenCalculator.CalculateTokens(wins + 1, Hunt.CurrentEvent?.TokenMultipliers);
}

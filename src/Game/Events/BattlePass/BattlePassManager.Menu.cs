using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.BattlePass;

/// The battle pass in the menu: its button, the season's end and beginning, and the crowns that levels have brought.
public sealed partial class BattlePassManager
{
    /// So many levels before it opens, the player sees it coming.
    private const int LevelsAhead = 3;

    private const float SecondsPerExp = 0.04f;

    private EventButton? _button;

    public UiElement? MenuView
    {
        get
        {
            if (!HasSeasons)
                return null;

            _button = new EventButton(PassLook.Experience, ButtonStyle.Red, Open) { Name = "Gold Pass" };
            ShowButton();
            return _button;
        }
    }

    public bool HoldsPlayer => IsOpenToPlayer && (BattlePassTutorial.IsWayUnknown ? IsActive && BattlePassTutorial.CanLead : IsEndUntold);

    /// Something is left of a season that is over, if only the news.
    private bool IsEndUntold => IsThereAnExpiredBattlePass || Player.PendingRewards.Count > 0 || Player.PendingBankCoin > 0;

    private static bool IsInMenu => ServiceLocator.UIManager.IsActive(UITypes.MainMenuPanel);

    private bool IsOpenToPlayer => ServiceLocator.DataManager.level >= StartLevel;

    public async Task Announce(CancellationToken visit)
    {
        RefreshBattlePass();
        ShowButton();
        if (!IsOpenToPlayer)
            return;

        if (!BattlePassTutorial.IsWayUnknown)
        {
            TellOfEnd();
            return;
        }

        // Nobody hears of the end of what they have never seen. Prizes from then wait until the pass is known.
        if (IsThereAnExpiredBattlePass)
            ClearExpired();

        if (_button is { Exists: true, Active: true, UnlockLevel: 0 } button)
            await BattlePassTutorial.LeadToPass(button, visit);
    }

    /// The crowns are the player's even if nobody sees them fly.
    public async Task CollectProgress(CancellationToken visit)
    {
        int exp = GetPendingExp();
        if (exp <= 0)
            return;

        int before = GetPlayerCurrentExp();
        try
        {
            if (IsActive && _button is { IsRunning: true } button && GameLoop.Current.Scenes.First<MainMenuPanel>() is { } menu)
                await ProgressFlight.PlayDoubled(menu, PassLook.Experience, button, GetPendingExpPreX2(), exp);
        }
        finally
        {
            FlushPendingExp("bp_menu_return");
            ServiceLocator.DataManager.IsAnimatedExp = false;
        }

        await FillButton(before, Math.Clamp(exp * SecondsPerExp, 0.4f, 2.5f));
    }

    /// The player knows of the season.
    public void StartSeason()
    {
        if (GetPlayerData() is not { } player)
            return;

        player.IsStarted = true;
        Rarodo.SaveStorage();
    }

    /// Wherever it was bought, but never over a level.
    private static void Thank()
    {
        if (ServiceLocator.UIManager.IsActive(UITypes.MainMenuOverlay))
            ServiceLocator.UIManager.Show(UITypes.BattlePassCongratsPanel);
    }

    private void TellOfEnd()
    {
        if (IsThereAnExpiredBattlePass)
            ServiceLocator.UIManager.Show(UITypes.BattlePassDeactivatedPopup);
        else if (IsEndUntold)
            BattlePassDeactivatedPopup.GoOn();
    }

    /// Whoever looks at the menu when the season ends needn't come back for the news.
    private async Task TellOfEndSoon()
    {
        ShowButton();
        await Wait.Until(static () => !IsInMenu || LaunchPad.IsQuiet && !LaunchPad.IsRunning, _lifetime);
        if (IsInMenu && IsOpenToPlayer && !BattlePassTutorial.IsWayUnknown)
            TellOfEnd();
    }

    private void Open() =>
        ServiceLocator.UIManager.Show(GetPlayerData() is { IsStarted: false } ? UITypes.BattlePassStarterPopup : UITypes.BattlePassOverlay);

    private void ShowButton()
    {
        if (_button is not { Exists: true } button)
            return;

        int level = ServiceLocator.DataManager.level;
        button.Active = level >= StartLevel ? IsActive : level >= StartLevel - LevelsAhead;
        button.UnlockLevel = level >= StartLevel ? 0 : StartLevel;
        if (!IsActive || _current is not { } season)
            return;

        var player = GetPlayerData()!;
        int waiting = season.Unclaimed(player).Count();
        button.Waiting = waiting > 0 ? $"{waiting}" : "";
        bool isBankOpen = player is { HasPremiumPass: true, BankCoin: > 0 };
        button.Fill = isBankOpen ? 1 : season.ProgressInTier(player.CurrentExp);
    }

    /// Once more for each tier that was reached. It also ends when the player leaves.
    private async Task FillButton(int expBefore, float seconds)
    {
        if (!IsActive || _current is not { } season || _button is not { IsRunning: true } button)
            return;

        int exp = GetPlayerCurrentExp();
        float from = season.ProgressInTier(expBefore), to = season.ProgressInTier(exp) + season.NextTier(exp) - season.NextTier(expBefore);
        float shown = from;
        int tiers = 0;
        button.Fill = from;
        await Tween.Value(from, to, seconds, Show, Ease.OutQuad, button).WhileActive();
        ShowButton();

        void Show(float fill)
        {
            button.Fill = fill - MathF.Floor(fill);
            if (MathF.Floor(fill) == MathF.Floor(shown))
                return;

            shown = fill;
            Feedback.Moment("level-up", pitch: SoundManager.Note(tiers++));
            button.Add(new Emitter(ParticleStyle.Sparkle) { EndsWhenEmpty = true }.Burst(10));
        }
    }
}

/*
 * Plays sounds through the SoundManager of a small installation and reads from the Loudspeaker
 * which clips started, which were stopped and at what pitch. The constructor brings up four
 * managers and returns only once they are ready, so each test begins with nothing heard.
 */
using Scurry.Game.App;
using Scurry.Game.Screens;

namespace Scurry.Game.Tests.App;

public sealed class SoundTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Loudspeaker _heard;

    public SoundTests()
    {
        _heard = _game.Heard;
        var installer = new GameInstaller
        {
            Managers = [ManagerEnums.DataManager, ManagerEnums.HapticManager, ManagerEnums.SoundManager, ManagerEnums.HealthSystem],
        };
        installer.Object.Parent = _game.Loop.Scenes.Active;
        // The task is not awaited; the driver keeps the game running until the installer reports
        // that it is done.
        installer.Initialize().Forget();
        Assert.True(_game.Driver.WaitUntil(() => installer.IsInitialized, seconds: 2));
    }

    private static SoundManager Sounds => ServiceLocator.SoundManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryKindHasASoundOfItsOwn()
    {
        foreach (var type in Enum.GetValues<SoundType>())
            Assert.True(Sounds.Play(type), $"{type} is silent.");

        // As many different clips as there are kinds means that no two kinds share one.
        Assert.Equal(Enum.GetValues<SoundType>().Length, _heard.Started.Distinct().Count());
        Assert.All(_heard.Started, clip => Assert.True(_game.Platform.Assets.Has($"Sounds/{clip}"), $"{clip} is missing."));
    }

    [Fact]
    public void TheSixthSoundCutsTheFirst()
    {
        for (int i = 0; i < 5; i++)
            Sounds.Play(SoundType.Tap);

        // Five sounds may ring together. The sixth stops number 1, the oldest.
        Assert.Empty(_heard.Stopped);
        Sounds.Play(SoundType.Coin);
        Assert.Equal([1], _heard.Stopped);
    }

    [Fact]
    public void CoinsThatStartAnewRingSixTimesEachOnItsNote()
    {
        Sounds.CoinAnimationSound();
        _game.Driver.Wait(0.5f);
        Sounds.CoinAnimationSound();
        _game.Driver.Wait(4);

        // Two calls half a second apart give six sounds in all, not twelve, and six different
        // pitches.
        Assert.Equal((6, 6), (_heard.Started.Count, _heard.Pitches.Distinct().Count()));
    }

    [Fact]
    public void ButtonsClickAndTremble()
    {
        int trembled = 0;
        _game.Platform.Vibrate = _ => trembled++;
        var canvas = new Canvas(50) { new Button("On"), new Button("Off") { Interactable = false, Anchor = Anchor.Top } };
        canvas.Object.Parent = _game.Loop.Scenes.Active;
        _game.Driver.Wait(0.1f);
        _game.Driver.Tap("Off");
        // The disabled button goes first, while both counts are still zero; the tap on the other
        // must then add exactly one to each.
        Assert.Equal((0, 0), (_heard.Started.Count, trembled));

        _game.Driver.Tap("On");
        Assert.Equal((1, 1), (_heard.Started.Count, trembled));
    }

    [Fact]
    public void ThePlayersSwitchSilencesEverything()
    {
        ServiceLocator.DataManager.SetSound(false);

        Assert.False(Sounds.Play(SoundType.Tap));
        Assert.Empty(_heard.Started);
    }

    /// Whoever switches the sound on hears at once that there is some.
    [Fact]
    public void TheSwitchClicksBothWays()
    {
        var canvas = new Canvas(50) { SettingRow.All[0] };
        canvas.Object.Parent = _game.Loop.Scenes.Active;
        _game.Driver.Wait(0.1f);
        for (int taps = 1; taps <= 2; taps++)
        {
            _game.Driver.Tap(_game.Loop.Scenes.First<Toggle>()!.Object);
            _game.Driver.Wait(1);
            // One sound after the first tap, two after the second: switching off is heard as well
            // as switching on.
            Assert.Equal(taps, _heard.Started.Count);
        }
    }
}

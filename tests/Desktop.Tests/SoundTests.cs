/*
 * Plays sounds through SoundCard and checks them in two ways: by asking the card which voices
 * play, and by reading the samples that SDL left in a file. The constructor sets the hints, which
 * must stand before a card opens its device. Tests that read the file keep the card in an inner
 * block, so that it is disposed before the file is opened.
 */
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Scurry.Desktop.Tests;

/// SDL's disk driver writes what would be heard into a file.
public sealed class SoundTests : TestGame
{
    private readonly string _heard;

    public SoundTests()
    {
        _heard = Path.Combine(Platform.Data.Path, "heard.raw");
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, _heard);
    }

    [Fact]
    public void ManySoundsPlayAtOnceAndEnd()
    {
        using (var card = new SoundCard(Platform.Assets))
        {
            Assert.False(card.IsSilent);
            int tap = card.Play("tap", 1, loop: false), coin = card.Play("coin", 0.5f, loop: false), loop = card.Play("run-steps-loop", 1, loop: true);
            Assert.Equal(3, new[] { tap, coin, loop }.Distinct().Count());
            Assert.True(card.IsPlaying(tap) && card.IsPlaying(coin) && card.IsPlaying(loop));

            // Update is called between looks, for ten seconds at most. The two single sounds must
            // end by themselves while the loop plays on.
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    Thread.Sleep(5);
                    card.Update();
                    return !card.IsPlaying(tap) && !card.IsPlaying(coin);
                },
                10_000));
            Assert.True(card.IsPlaying(loop));
            card.Stop(loop);
            Assert.False(card.IsPlaying(loop));
            // An unknown name gives 0, as a silent card does, and does not throw.
            Assert.Equal(0, card.Play("no-such-sound", 1, loop: false));
        }

        Assert.Contains(File.ReadAllBytes(_heard), sample => sample != 0);
    }

    /// A hard end is heard as a tick.
    [Fact]
    public void ASoundThatIsStoppedFadesAway()
    {
        using (var card = new SoundCard(Platform.Assets))
        {
            int voice = card.Play("bus-horn", 1, loop: true);
            Thread.Sleep(300);
            card.Stop(voice);
            // Leaves the fade time to be written before the card is disposed.
            Thread.Sleep(300);
        }

        short[] heard = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(_heard)).ToArray();
        // FindLast gives 0 when there is no sound at all, which would pass the range below, so the
        // horn must first be proved loud.
        Assert.True(heard.Max() > 10_000);
        Assert.InRange(Array.FindLast(heard, static sample => sample != 0), -100, 100);
    }

    /// The system's sound was started anew: whoever played has stopped, whoever begins now is heard.
    [Fact]
    public void ALostDeviceIsOpenedAnew()
    {
        using var card = new SoundCard(Platform.Assets);
        int before = card.Play("run-steps-loop", 1, loop: true);
        card.Reopen();
        Assert.False(card.IsPlaying(before));
        Assert.True(card.IsPlaying(card.Play("tap", 1, loop: false)));
    }

    [Fact]
    public void WithoutADeviceTheGameIsSilent()
    {
        // Replaces the hint from the constructor before the card is made. Playing and updating
        // must then do nothing rather than throw.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "none");
        using var card = new SoundCard(Platform.Assets);
        Assert.True(card.IsSilent);
        Assert.Equal(0, card.Play("tap", 1, loop: true));
        card.Update();
    }
}

using System.Numerics;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Game.Screens;

/// Somebody floats over an island's hole, and friends stand around it. Into the hole leads the way to a level.
internal sealed class HoleCrowd : Component
{
    private const float DiveSeconds = 0.36f;

    /// The hole begins to grow while the diver is still on the way down.
    private const float SwallowAfter = 0.24f;

    private readonly Vector2 _hole;
    private readonly Diver _diver = new();
    private readonly Fans _fans;

    public HoleCrowd(Stage stage, Vector2 hole)
    {
        _hole = hole;
        stage.Put(_diver, stage.At(hole.X, hole.Y));
        Attach(_fans = new Fans(stage, hole));
    }

    /// They come to rest while nobody is there to see them.
    public bool IsAsleep
    {
        set => _diver.IsAsleep = _fans.IsAsleep = value;
    }

    public Task Rise() => _diver.Rise();

    public void Rejoice()
    {
        _fans.Cheer();
        _diver.Rejoice().Forget();
    }

    /// The hole swallows the screen and lets go when the level is there. Who isn't up yet has no time to dive.
    public async Task LeadIntoLevel(Colour rim)
    {
        if (_diver.IsFloating)
        {
            _fans.Cheer();
            _diver.Dive(DiveSeconds).Forget();
            await Wait.Seconds(SwallowAfter, Lifetime);
            ServiceLocator.SoundManager.Play(SoundType.Vanish);
        }

        using var curtain = new HoleCurtain(rim) { From = _hole };
        await curtain.Swallow();
        await ServiceLocator.GameLauncher.LaunchGame();
    }
}

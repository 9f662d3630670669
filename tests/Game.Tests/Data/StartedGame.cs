using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

/// The services of the game, up and running, without any screen.
internal sealed class StartedGame : TestGame
{
    public StartedGame(string? data = null, string? assets = null, Action<TestGame>? before = null)
        : base(data: data, assets: assets)
    {
        before?.Invoke(this);
        RarodoCore.Start();
        Driver.Wait(1.1f);
        Data.Initialize(null!, static () => { });
    }

    public DataManager Data { get; } = new();
}

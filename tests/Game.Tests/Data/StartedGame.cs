using Newtonsoft.Json;
using Scurry.Game.App;

namespace Scurry.Game.Tests.Data;

/// The services of the game, up and running, without any screen.
internal sealed class StartedGame : TestGame
{
    public const string Host = "https://services.test";

    /// With a network the requests go out to it, else the game answers itself.
    public StartedGame(string? data = null, string? assets = null, HttpMessageHandler? network = null)
        : base(data: data, assets: assets)
    {
        if (network != null)
        {
            Platform.Network = network;
            Platform.Data.WriteText(BackendSettings.FileName, JsonConvert.SerializeObject(new
            {
                hosts = new { backend = Host, liveops = Host },
                game_id = "scurry",
                game_secret = "secret",
            }));
        }

        var starting = RarodoCore.Start();
        while (!starting.IsCompleted)
        {
            Driver.Wait(Driver.FrameLength);
            StartSeconds += Driver.FrameLength;
        }

        Data.Initialize(null!, static () => { });
    }

    public DataManager Data { get; } = new();

    public RarodoSaveData Record => Data.PlayerSaveDataStorage;

    public float StartSeconds { get; }
}

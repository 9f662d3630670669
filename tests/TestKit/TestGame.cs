using Scurry.Desktop;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.TestKit;

/// The whole game without a window, with a folder, clock, seed and network of its own:
///   using var game = new TestGame("MenuScene");
///   game.Driver.Tap("Play");
///   game.Driver.Wait(2);
/// Errors that the game logs fail the test when it ends, unless they were expected.
public class TestGame : IDisposable
{
    private readonly List<LogLine> _log = [];
    private readonly List<string> _expected = [];
    private readonly string _folder;
    private readonly bool _ownsFolder;
    private Camera? _camera;

    /// Files in which every live event is switched off.
    private static readonly string _noLiveEvents = Path.Combine(AppContext.BaseDirectory, "NoLiveEvents");

    /// Without a scene only the engine runs. Give a data folder to go on with an earlier game's files. Live events with
    /// their tours and popups take place only where a test asks for them.
    public TestGame(string? scene = null, int seed = 1, string? data = null, string? assets = null, DateTimeOffset? start = null, bool liveEvents = false)
    {
        _ownsFolder = data == null;
        _folder = data ?? Directory.CreateTempSubdirectory("scurry-test-").FullName;
        Log.Written += _log.Add;

        Clock = new SteppedClock(start ?? Machine.HeadlessStart);
        var folder = new DataFolder(_folder);
        var platform = new Platform
        {
            Data = folder,
            Assets = new Assets(Machine.BuiltInAssets, assets, liveEvents ? null : _noLiveEvents),
            Settings = new KeyValueStore(folder),
            Clock = Clock,
            Network = Network,
            IsOnline = () => Network.IsOnline,
            OpenBrowser = link =>
            {
                OpenedLinks.Add(link);
                return true;
            },
            Version = "1.0.0",
            OperatingSystem = "Test",
            Locale = System.Globalization.CultureInfo.GetCultureInfo("en-US"),
        };
        platform.Audio = Heard = new Loudspeaker(platform.Assets);
        Loop = new GameLoop(platform, seed);
        Driver = new Driver(Loop) { SavePicture = file => (_camera ??= new Camera(platform.Assets)).Save(file) };
        if (scene != null)
        {
            ScurryGame.Begin(Loop, scene);
            Driver.Wait(2 * Driver.FrameLength);
        }
    }

    public GameLoop Loop { get; }

    public Driver Driver { get; }

    public SteppedClock Clock { get; }

    public TestNetwork Network { get; } = new();

    public Platform Platform => Loop.Platform;

    public Loudspeaker Heard { get; }

    public List<Uri> OpenedLinks { get; } = [];

    public IReadOnlyList<LogLine> LogLines => _log;

    /// Errors that hold this text are part of the test.
    public void ExpectError(string text) => _expected.Add(text);

    public void Dispose()
    {
        _camera?.Dispose();
        Loop.Dispose();
        Log.Written -= _log.Add;
        if (_ownsFolder)
            Directory.Delete(_folder, recursive: true);

        GC.SuppressFinalize(this);
        string[] errors = [.. _log
            .Where(line => line.Level == LogLevel.Error && !_expected.Exists(line.Text.Contains))
            .Select(line => line.Exception == null ? line.Text : $"{line.Text}\n{line.Exception}")];
        if (errors.Length > 0)
            throw new InvalidOperationException($"The game logged errors:\n{string.Join("\n", errors)}");
    }

    /// Made when the first picture is wanted, so that the other tests need no OpenGL.
    private sealed class Camera(Assets assets) : IDisposable
    {
        private readonly Window _window = new(null, null, headless: true);
        private Stage? _stage;

        public void Save(string file)
        {
            _stage ??= new Stage(_window, assets);
            _stage.Save(file);
        }

        public void Dispose()
        {
            _stage?.Dispose();
            _window.Dispose();
        }
    }
}

using Scurry.Engine;

namespace Scurry.Game.App;

/// Opens and closes screens by name. Each layer has its own canvas; hidden screens are kept and shown again.
public sealed class UIManager : IDependentManager
{
    /// From one layer's canvas to the next; the lowest stands this high above the ground.
    private const int OrderStep = 50;

    private readonly Dictionary<string, Func<UIBase>> _makers = [];
    private readonly Dictionary<string, List<UIBase>> _free = [];
    private readonly Dictionary<string, List<UIBase>> _shown = [];
    private readonly Queue<(string Name, IBaseUIData? Data)> _queue = [];
    private readonly Dictionary<BaseUITypes, Canvas> _canvases = [];

    /// Screens inside their own Show, and whether somebody has asked to hide them meanwhile.
    private readonly Dictionary<UIBase, bool> _opening = [];

    public bool IsReady => true;

    public IReadOnlyList<ManagerEnums> Dependencies { get; } = [ManagerEnums.CameraManager];

    public void Initialize(GameInstaller installer, Action onReady)
    {
        var root = new SceneObject("UISystem", GameLoop.Current.Scenes.Kept);
        foreach (var layer in Enum.GetValues<BaseUITypes>())
        {
            var canvas = new Canvas(OrderStep * ((int)layer + 1)) { new UiElement { Name = "Input Blocker", TakesTaps = true, Active = false } };
            canvas.Name = $"{layer}Canvas";
            canvas.Object.Parent = root;
            _canvases[layer] = canvas;
        }

        foreach (var (name, make) in ScreenList.All)
            Register(name, make);

        onReady();
    }

    /// Something covers the foot of the screen: pages end above it.
    public void LeaveFoot(float height)
    {
        foreach (var layer in new[] { BaseUITypes.Panel, BaseUITypes.Overlay })
            _canvases[layer].Insets = new Insets(0, 0, 0, height);
    }

    /// The screen is made when it is first needed.
    public void Register(string name, Func<UIBase> make) => _makers.Add(name, make);

    public bool IsRegistered(string name) => _makers.ContainsKey(name);

    /// Shows one more of this screen, whether or not there is one already.
    public void Show(string name, IBaseUIData? data = null)
    {
        if (FindFree(name) is not { } screen)
            return;

        screen.BringToFront();
        Take(_free, name, screen);
        Put(_shown, name, screen);
        _opening[screen] = false;
        try
        {
            screen.Show(data);
        }
        catch (Exception e)
        {
            Log.Error(e, $"[UI System] Show {name}");
        }

        _opening.Remove(screen, out bool hideAtOnce);
        if (hideAtOnce)
            Hide(name, screen);
    }

    /// Hides the newest of this screen, and shows the next one that waits in the queue.
    public void Hide(string name)
    {
        var screen = _shown.GetValueOrDefault(name)?.FindLast(shown => !_opening.GetValueOrDefault(shown));
        if (screen == null)
            Log.Warning("There is not an active content!");
        else
            Hide(name, screen);
    }

    /// Shows it at once when nothing else is shown, else after the next screen that hides.
    public void AddQueue(string name, IBaseUIData? data = null)
    {
        if (_shown.Count == 0)
            Show(name, data);
        else
            _queue.Enqueue((name, data));
    }

    /// Shows it in place of everything on its layer. Nothing changes if it is shown already.
    public void Switch(string name, IBaseUIData? data = null)
    {
        if (IsActive(name))
            return;

        if (FindFree(name) is not { } screen)
            return;

        HideAll(screen.BaseUIType);
        Show(name, data);
    }

    public void SetData(string name, IBaseUIData? data)
    {
        if (_shown.TryGetValue(name, out var shown))
            shown[^1].SetData(data);
        else
            Log.Warning("There is not an active content!");
    }

    /// Hides everything and forgets what was waiting.
    public void HideAll()
    {
        _queue.Clear();
        foreach (var (name, shown) in _shown.ToArray())
        {
            foreach (var screen in shown.ToArray())
                Close(name, screen);
        }
    }

    public void HideAll(string name)
    {
        Log.Info($"[UI System] Hide All by type {name}");
        if (_shown.TryGetValue(name, out var shown))
            HideTimes(name, shown.Count);
        else
            Log.Warning("UI with this type not found");
    }

    public void HideAll(BaseUITypes layer)
    {
        var names = _shown.Where(entry => entry.Value[0].BaseUIType == layer).Select(entry => (entry.Key, entry.Value.Count)).ToArray();
        foreach (var (name, count) in names)
            HideTimes(name, count);
    }

    public bool IsActive(string name) => _shown.ContainsKey(name);

    public bool IsBusy(BaseUITypes layer, string? besides = null) => _shown.Any(entry => entry.Value[0].BaseUIType == layer && entry.Key != besides);

    /// One that isn't shown; made if there is none.
    private UIBase? FindFree(string name)
    {
        if (_free.TryGetValue(name, out var free))
            return free[0];

        if (!_makers.TryGetValue(name, out var make))
        {
            Log.Error($"UI with type {name} not found");
            return null;
        }

        var screen = make();
        screen.Name = name;
        screen.Construct(() => HideIfShown(name, screen));
        screen.Active = false;
        screen.Object.Parent = _canvases[screen.BaseUIType];
        Put(_free, name, screen);
        return screen;
    }

    private static void Put(Dictionary<string, List<UIBase>> screens, string name, UIBase screen)
    {
        if (!screens.TryGetValue(name, out var list))
            screens[name] = list = [];

        list.Add(screen);
    }

    /// A name stays in the list only as long as it has screens.
    private static bool Take(Dictionary<string, List<UIBase>> screens, string name, UIBase screen)
    {
        if (!screens.TryGetValue(name, out var list) || !list.Remove(screen))
            return false;

        if (list.Count == 0)
            screens.Remove(name);

        return true;
    }

    private void HideTimes(string name, int count)
    {
        for (int i = 0; i < count; i++)
            Hide(name);
    }

    private void HideIfShown(string name, UIBase screen)
    {
        if (_shown.GetValueOrDefault(name)?.Contains(screen) == true)
            Hide(name, screen);
    }

    /// The queued screen opens while this one still counts as shown: two of the same name are two screens.
    private void Hide(string name, UIBase screen)
    {
        if (!_opening.ContainsKey(screen) && _queue.TryDequeue(out var next))
            screen.Hidden += () => Show(next.Name, next.Data);

        Close(name, screen);
    }

    /// Whoever hears of it may hide or show more, even this very screen.
    private void Close(string name, UIBase screen)
    {
        if (_opening.ContainsKey(screen))
        {
            _opening[screen] = true;
            return;
        }

        try
        {
            screen.Hide();
        }
        catch (Exception e)
        {
            Log.Error(e, $"[UI System] Hide {name}");
            screen.Active = false;
        }

        if (Take(_shown, name, screen))
            Put(_free, name, screen);
    }
}

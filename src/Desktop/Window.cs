using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Scurry.Desktop;

/// The window and its OpenGL 3.3 context, which the board (Gl) and the interface (Skia) share.
/// Headless it is the same without a screen.
internal sealed unsafe class Window : IDisposable
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private bool _isShown;
    private WindowPlace _place;
    private long _lastInput = Stopwatch.GetTimestamp();

    public Window(int? width, int? height, bool headless)
    {
        IsHeadless = headless;
        GiveBackPictures();

        // Hints, because native code does not see what .NET puts into the environment. Other systems hide a window.
        if (OperatingSystem.IsLinux() && headless)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        else if (OperatingSystem.IsLinux() && !MayHaveWayland)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);

        // With this extension some window managers make two clicks of one.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw Fail("There is no display", headless ? "" : " Set DISPLAY or WAYLAND_DISPLAY, or use --headless.");

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);

        var size = width is { } w && height is { } h ? (w, h) : headless ? (540, 960) : FittingSize();
        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        _window = SDL_CreateWindow("Scurry", size.Item1, size.Item2, Flags);
        if (_window != null)
            _context = SDL_GL_CreateContext(_window);

        if (_context == null)
            throw Fail("There is no OpenGL 3.3", "");

        SDL_SetWindowMinimumSize(_window, 180, 320);
        SDL_GL_SetSwapInterval(headless ? 0 : 1);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));

        // Some drivers answer unknown names with a stub that crashes when it is called: Skia must not believe in EGL.
        using var glInterface = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        Skia = (glInterface == null ? null : GRContext.CreateGl(glInterface))
            ?? throw Fail($"{Gl.GetStringS(StringName.Renderer)} cannot draw the interface", "");
    }

    public GL Gl { get; }

    public GRContext Skia { get; }

    public bool IsHeadless { get; }

    /// In real pixels, which can be more than the system's window units.
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// Frames a second the display can show.
    public float RefreshRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode != null && mode->refresh_rate >= 20 ? mode->refresh_rate : 60;
        }
    }

    public bool IsMinimized => Is(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    /// The processor draws, for want of a graphics card.
    public bool IsSoftware => Gl.GetStringS(StringName.Renderer) is { } renderer
        && (renderer.Contains("llvmpipe") || renderer.Contains("softpipe") || renderer.Contains("SwiftShader"));

    public double SecondsWithoutInput => Stopwatch.GetElapsedTime(_lastInput).TotalSeconds;

    /// Where the player left it. Full screen or filling the display, it still knows the size it had before.
    public WindowPlace Place
    {
        get => _place with { IsFullScreen = IsFullScreen, IsMaximized = Is(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) };
        set
        {
            var free = FreeSpace();
            SDL_SetWindowSize(_window, Math.Min(value.Width, free.w), Math.Min(value.Height, free.h));
            SDL_SetWindowPosition(_window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
            if (value.IsMaximized)
                SDL_MaximizeWindow(_window);

            if (value.IsFullScreen)
                SDL_SetWindowFullscreen(_window, true);

            _place = value;
        }
    }

    /// Hands what happened since the last call to the game. False when the player closes the window.
    public bool HandleEvents(Platform platform)
    {
        FollowTextFocus(platform.Input);
        bool open = true;
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    open = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    platform.HasFocus = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    platform.HasFocus = false;
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.key == SDL_Keycode.SDLK_F11:
                    if (!e.key.repeat)
                        SwitchFullScreen();
                    break;
                default:
                    HandleInput(platform.Input, e);
                    break;
            }
        }

        NoteSize();
        return open;
    }

    /// Where nothing in the game has a use for the key.
    public void HandleLeftKey(KeyPress key)
    {
        if (key.Key == "Escape" && IsFullScreen)
            SwitchFullScreen();
    }

    /// In a window of its own, where there can be one.
    public static void Tell(string message) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Scurry", message, null);

    /// Ends early when there is some.
    public void WaitForInput(double seconds) => SDL_WaitEventTimeout(null, (int)(seconds * 1000));

    /// The window appears with its first picture, not black before it.
    public void Present()
    {
        SDL_GL_SwapWindow(_window);
        if (_isShown)
            return;

        _isShown = true;
        SDL_ShowWindow(_window);
    }

    public void Dispose()
    {
        Skia.AbandonContext(releaseResources: true);
        Skia.Dispose();
        Gl.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// Where it cannot be, its library complains on the terminal when it is asked.
    private static bool MayHaveWayland =>
        new[] { "XDG_RUNTIME_DIR", "WAYLAND_DISPLAY", "WAYLAND_SOCKET" }.Any(static name => Environment.GetEnvironmentVariable(name) is { Length: > 0 });

    /// Where there is no graphics card, pictures lie in the C library's memory. Unless told, it keeps the room of those that are gone.
    private static void GiveBackPictures()
    {
        const int SmallestToGiveBack = -3;
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint mallopt))
            ((delegate* unmanaged<int, int, int>)mallopt)(SmallestToGiveBack, 1 << 20);
    }

    private bool IsFullScreen => Is(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);

    private bool Is(SDL_WindowFlags flag) => (SDL_GetWindowFlags(_window) & flag) != 0;

    private void NoteSize()
    {
        const SDL_WindowFlags Passing = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED
            | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (Is(Passing))
            return;

        int width, height;
        SDL_GetWindowSize(_window, &width, &height);
        _place = new WindowPlace(width, height);
    }

    private void HandleInput(PlayerInput input, in SDL_Event e)
    {
        _lastInput = Stopwatch.GetTimestamp();

        // A finger arrives as a mouse too.
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.Send(new PointerEvent(PointerAction.Move, ToDesign(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                input.Send(new PointerEvent(PointerAction.Down, ToDesign(e.button.x, e.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                input.Send(new PointerEvent(PointerAction.Up, ToDesign(e.button.x, e.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.SendScroll(ToDesign(e.wheel.mouse_x, e.wheel.mouse_y), new Vector2(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.SendText(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                const SDL_Keymod Command = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;
                input.Send(new KeyPress(
                    SDL_GetKeyName(e.key.key) ?? "",
                    Control: (e.key.mod & Command) != 0,
                    Shift: (e.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0));
                break;
        }
    }

    private Vector2 ToDesign(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(_window);
        return PictureFrame.Fit(Size.Width, Size.Height).ToDesign(new Vector2(x, y) * (density > 0 ? density : 1));
    }

    private void FollowTextFocus(PlayerInput input)
    {
        if (input.WantsText == SDL_TextInputActive(_window))
            return;

        if (input.WantsText)
            SDL_StartTextInput(_window);
        else
            SDL_StopTextInput(_window);
    }

    private void SwitchFullScreen() => SDL_SetWindowFullscreen(_window, !IsFullScreen);

    /// 540 x 960, larger on displays that magnify, smaller when it would not fit.
    private static (int Width, int Height) FittingSize()
    {
        var free = FreeSpace();
        float scale = Math.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()));
        scale = Math.Min(scale, Math.Min(free.w / 540f, free.h / 960f) * 0.92f);
        return ((int)(540 * scale), (int)(960 * scale));
    }

    /// Of the display, without the system's bars.
    private static SDL_Rect FreeSpace()
    {
        SDL_Rect free;
        return SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) ? free : new SDL_Rect { w = int.MaxValue, h = int.MaxValue };
    }

    private NoGraphicsException Fail(string what, string advice)
    {
        string reason = SDL_GetError() ?? "";
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        string remedy = !OperatingSystem.IsLinux() ? "A newer driver of the graphics card may help."
            : $"On Debian and Ubuntu: apt-get install {(IsHeadless ? "libgl1 libegl1" : "libgl1")}";
        return new NoGraphicsException($"{what} ({reason}).{advice} {remedy}");
    }
}

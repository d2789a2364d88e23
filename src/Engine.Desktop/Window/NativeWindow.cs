using System.Reflection;
using System.Runtime.InteropServices;

namespace Tillory.Engine.Desktop;

/// <summary>What the window library does not tell: asked from the native library that it stands on.</summary>
internal static unsafe partial class NativeWindow
{
    private const string Library = "SDL2";
    private const uint AsLargeAsScreen = 0x1001;

    /// <summary>Names of OpenGL: what can be asked as text, and two drivers' own ways to tell their card's memory in kilobytes, whole and free.</summary>
    private const int Vendor = 0x1F00, Renderer = 0x1F01, Version = 0x1F02, WholeMemory = 0x9048, FreeMemory = 0x87FC;

    static NativeWindow() => NativeLibrary.SetDllImportResolver(typeof(NativeWindow).Assembly, Find);

    public delegate int EventWatch(nint data, NativeEvent* happened);

    /// <summary>False when there is no screen, and windows would only exist in memory. Somebody who wants just that says so in the environment.</summary>
    public static bool CanBeSeen =>
        Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") != null
            || Marshal.PtrToStringUTF8(GetVideoDriver()) is not ("offscreen" or "dummy" or "evdev" or null);

    /// <summary>How many pictures a second the screen shows; 0 when it does not say.</summary>
    public static int RefreshRate => GetDisplayMode(0, out DisplayMode mode) == 0 ? mode.RefreshRate : 0;

    public static string ReadClipboard()
    {
        nint text = GetClipboard();
        string read = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return read;
    }

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial void WriteClipboard(string text);

    /// <summary>Gives the window its picture in the task bar.</summary>
    public static void SetIcon(nint window, Pixels icon)
    {
        fixed (byte* bytes = icon.Bytes)
        {
            nint surface = CreateSurface(bytes, icon.Width, icon.Height, 32, icon.Width * 4, 0xFF, 0xFF00, 0xFF0000, 0xFF000000);
            SetIcon(window, surface);
            FreeSurface(surface);
        }
    }

    /// <summary>The screen keeps its resolution; the window gets its old size and place back afterwards.</summary>
    public static void FillScreen(nint window, bool isFull) => SetFullScreen(window, isFull ? AsLargeAsScreen : 0);

    public static void BringToFront(nint window)
    {
        const uint Minimised = 0x40;
        if ((GetState(window) & Minimised) != 0) Restore(window);
        Raise(window);
    }

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessage(uint kind, string title, string message, nint window);

    [LibraryImport(Library, EntryPoint = "SDL_HideWindow")]
    public static partial void Hide(nint window);

    /// <summary>To be asked while there is a window.</summary>
    public static GraphicsCard? DescribeGraphics()
    {
        var getText = (delegate* unmanaged<int, nint>)FindFunction("glGetString");
        var getNumbers = (delegate* unmanaged<int, int*, void>)FindFunction("glGetIntegerv");
        var getError = (delegate* unmanaged<int>)FindFunction("glGetError");
        if (getText == null || getNumbers == null || getError == null) return null;
        int memory = Number(WholeMemory) is > 0 and { } whole ? whole : Number(FreeMemory);
        return new GraphicsCard(Text(Vendor), Text(Renderer), Text(Version), "OpenGL", memory / 1024);

        string Text(int name) => Marshal.PtrToStringUTF8(getText(name)) ?? "";

        // 0 from a driver that does not know the name.
        int Number(int name)
        {
            int* answer = stackalloc int[4];
            getNumbers(name, answer);
            return getError() == 0 ? *answer : 0;
        }
    }

    /// <summary>Shows each frame for so many pictures of the screen.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_GL_SetSwapInterval")]
    public static partial int ShowEachFrame(int times);

    /// <summary>Where on the device a finger is, is where it is in the window: true for a screen, not for a touch pad.</summary>
    public static bool IsScreen(long touchDevice) => GetTouchDeviceType(touchDevice) == 0;

    /// <summary>The window system would tell only the first finger as a mouse. <see cref="Pointer.AddFinger"/> knows more.</summary>
    public static void TellFingersApart() => SetHint("SDL_TOUCH_MOUSE_EVENTS", "0");

    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void Watch(EventWatch watch, nint data = 0);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void Unwatch(EventWatch watch, nint data = 0);

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    private static partial uint GetState(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_RestoreWindow")]
    private static partial void Restore(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_RaiseWindow")]
    private static partial void Raise(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_GetTouchDeviceType")]
    private static partial int GetTouchDeviceType(long touchDevice);

    [LibraryImport(Library, EntryPoint = "SDL_GL_GetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindFunction(string name);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboard();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceFrom")]
    private static partial nint CreateSurface(byte* bytes, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetIcon(nint window, nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowFullscreen")]
    private static partial int SetFullScreen(nint window, uint kind);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentDisplayMode")]
    private static partial int GetDisplayMode(int display, out DisplayMode mode);

    /// <summary>The same file that the window library uses, so that both share its state.</summary>
    private static nint Find(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library) return 0;
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct DisplayMode
    {
        public uint Format;
        public int Width, Height, RefreshRate;
        public nint Driver;
    }
}

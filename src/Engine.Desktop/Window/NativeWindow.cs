using System.Reflection;
using System.Runtime.InteropServices;

namespace Tillory.Engine.Desktop;

/// <summary>What the window library does not tell: asked from the native library that it stands on.</summary>
internal static unsafe partial class NativeWindow
{
    private const string Library = "SDL2";

    static NativeWindow() => NativeLibrary.SetDllImportResolver(typeof(NativeWindow).Assembly, Find);

    public delegate int EventWatch(nint data, NativeEvent* happened);

    /// <summary>False when there is no screen, and windows would only exist in memory. Somebody who wants just that says so in the environment.</summary>
    public static bool CanBeSeen =>
        Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") != null || Marshal.PtrToStringUTF8(GetVideoDriver()) is not ("offscreen" or "dummy" or "evdev" or null);

    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void Watch(EventWatch watch, nint data = 0);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void Unwatch(EventWatch watch, nint data = 0);

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    /// <summary>The same file that the window library uses, so that both share its state.</summary>
    private static nint Find(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library) return 0;
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }
}

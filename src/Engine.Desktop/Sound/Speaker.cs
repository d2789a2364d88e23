using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tillory.Engine.Desktop;

/// <summary>Makes the game's sounds audible: the sound system of the machine asks for them, on a thread of its own.</summary>
internal sealed unsafe partial class Speaker : IDisposable
{
    private const uint SoundSystem = 0x10;
    private const ushort Floats = 0x8120;
    private const int Latency = 1024;   // samples; 23 ms

    private readonly GCHandle _mix;
    private readonly uint _device;

    // It is the one that finds the library.
    static Speaker() => RuntimeHelpers.RunClassConstructor(typeof(NativeWindow).TypeHandle);

    private Speaker()
    {
        _mix = GCHandle.Alloc(Mix);
        var wanted = new Format
        {
            Rate = SoundMix.Rate, Kind = Floats, Channels = 2, Samples = Latency, Read = &Read, Data = GCHandle.ToIntPtr(_mix),
        };
        if (Begin(SoundSystem) == 0) _device = Open(0, 0, wanted, 0, 0);
        Pause(false);
    }

    public SoundMix Mix { get; } = new();

    /// <summary>None, after saying so, when the machine has no sound: the game plays on without.</summary>
    public static Speaker? Open()
    {
        var speaker = new Speaker();
        if (speaker._device != 0) return speaker;
        string? reason = Marshal.PtrToStringUTF8(GetError());
        speaker.Dispose();
        EngineConsole.Write(ConsoleKind.Warning, "", $"This machine has no sound, the game plays on without: {reason}");
        return null;
    }

    /// <summary>Nothing is heard or even mixed until it goes on.</summary>
    public void Pause(bool isPaused)
    {
        if (_device != 0) Pause(_device, isPaused ? 1 : 0);
    }

    public void Dispose()
    {
        if (_device != 0) Close(_device);
        _mix.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Read(nint mix, float* samples, int bytes) =>
        ((SoundMix)GCHandle.FromIntPtr(mix).Target!).Read(new Span<float>(samples, bytes / sizeof(float)));

    [LibraryImport("SDL2", EntryPoint = "SDL_InitSubSystem")]
    private static partial int Begin(uint systems);

    [LibraryImport("SDL2", EntryPoint = "SDL_OpenAudioDevice")]
    private static partial uint Open(nint name, int records, in Format wanted, nint given, int mayDiffer);

    [LibraryImport("SDL2", EntryPoint = "SDL_PauseAudioDevice")]
    private static partial void Pause(uint device, int isPaused);

    [LibraryImport("SDL2", EntryPoint = "SDL_CloseAudioDevice")]
    private static partial void Close(uint device);

    [LibraryImport("SDL2", EntryPoint = "SDL_GetError")]
    private static partial nint GetError();

    [StructLayout(LayoutKind.Sequential)]
    private struct Format
    {
        public int Rate;
        public ushort Kind;
        public byte Channels, Silence;
        public ushort Samples, Padding;
        public uint Size;
        public delegate* unmanaged[Cdecl]<nint, float*, int, void> Read;
        public nint Data;
    }
}

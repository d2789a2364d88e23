using System.Runtime.InteropServices;
using System.Security;
using Microsoft.Win32;

namespace Tillory.Engine;

/// <summary>The id that the operating system was given when it was installed.</summary>
internal static partial class MachineId
{
    private static readonly string[] LinuxFiles = ["/etc/machine-id", "/var/lib/dbus/machine-id"];

    /// <summary>Null where there is none, as in some containers.</summary>
    public static Guid? Find()
    {
        try
        {
            return OperatingSystem.IsWindows() ? Parse(Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null) as string)
                : OperatingSystem.IsMacOS() ? FindMac()
                : Parse(LinuxFiles.Where(File.Exists).Select(File.ReadAllText).FirstOrDefault());
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SecurityException)
        {
            EngineConsole.WriteError($"The machine does not tell its id: {exception.Message}");
            return null;
        }
    }

    private static Guid? Parse(string? text) => Guid.TryParse(text, out Guid id) && id != Guid.Empty ? id : null;

    private static Guid? FindMac()
    {
        Span<byte> id = stackalloc byte[16];
        return GetHostUuid(ref MemoryMarshal.GetReference(id), new MacTime(1, 0)) == 0 ? new Guid(id) : null;
    }

    /// <param name="wait">How long the answer may take.</param>
    [LibraryImport("libc", EntryPoint = "gethostuuid")]
    private static partial int GetHostUuid(ref byte id, in MacTime wait);

    private readonly record struct MacTime(long Seconds, long Nanoseconds);
}

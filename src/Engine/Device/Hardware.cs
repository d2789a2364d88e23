using System.Globalization;
using System.Runtime.InteropServices;
using System.Security;
using System.Text;
using Microsoft.Win32;

namespace Tillory.Engine;

/// <summary>What the system tells of the machine. Asked once; empty, or 0, where it does not tell.</summary>
public static partial class Hardware
{
    private const string WindowsKey = @"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\", LinuxModel = "/sys/class/dmi/id/", LinuxProcessor = "/proc/cpuinfo";

    private static readonly Lazy<Facts> Known = new(Ask);

    /// <summary>What its maker calls it.</summary>
    public static string Model => Known.Value.Model;

    public static string Processor => Known.Value.Processor;

    public static int ProcessorMegahertz => Known.Value.Megahertz;

    /// <summary>Null without a window.</summary>
    public static GraphicsCard? Graphics { get; set; }

    private static Facts Ask()
    {
        try
        {
            return OperatingSystem.IsWindows() ? AskWindows() : OperatingSystem.IsMacOS() ? AskMac() : AskLinux();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or SecurityException)
        {
            EngineConsole.WriteError($"The machine does not tell what it is: {exception.Message}");
            return new Facts("", "", 0);
        }
    }

    [System.Runtime.Versioning.SupportedOSPlatform("windows")]
    private static Facts AskWindows() => new(
        $"{Registry.GetValue(WindowsKey + "BIOS", "SystemManufacturer", "")} {Registry.GetValue(WindowsKey + "BIOS", "SystemProductName", "")}".Trim(),
        $"{Registry.GetValue(WindowsKey + @"CentralProcessor\0", "ProcessorNameString", "")}".Trim(),
        Registry.GetValue(WindowsKey + @"CentralProcessor\0", "~MHz", 0) as int? ?? 0);

    private static Facts AskLinux()
    {
        ILookup<string, string> processor = File.ReadLines(LinuxProcessor).Select(static line => line.Split(':', 2))
            .ToLookup(static pair => pair[0].Trim(), static pair => pair[^1].Trim());
        string[] model = [.. new[] { LinuxModel + "sys_vendor", LinuxModel + "product_name", "/proc/device-tree/model" }
            .Where(File.Exists).Select(static file => File.ReadAllText(file).Trim('\0', '\n', ' '))];
        _ = float.TryParse(processor["cpu MHz"].FirstOrDefault(), CultureInfo.InvariantCulture, out float megahertz);
        return new Facts(string.Join(' ', model), processor["model name"].FirstOrDefault() ?? "", (int)megahertz);
    }

    private static Facts AskMac() => new(AskMac("hw.model"), AskMac("machdep.cpu.brand_string"), 0);

    private static string AskMac(string name)
    {
        Span<byte> answer = stackalloc byte[256];
        nint length = answer.Length;
        return AskMac(name, ref MemoryMarshal.GetReference(answer), ref length, 0, 0) == 0 ? Encoding.UTF8.GetString(answer[..(int)length]).TrimEnd('\0') : "";
    }

    [LibraryImport("libc", EntryPoint = "sysctlbyname", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int AskMac(string name, ref byte answer, ref nint length, nint newValue, nint newLength);

    private sealed record Facts(string Model, string Processor, int Megahertz);
}

/// <summary>In its driver's words.</summary>
/// <param name="Interface">How the game speaks to it.</param>
/// <param name="Megabytes">0 when it does not tell.</param>
public sealed record GraphicsCard(string Vendor, string Name, string Version, string Interface, int Megabytes);

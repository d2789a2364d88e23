/*
 * Pairs property names with functions that read them from the system, the hardware and the
 * runtime. CollectUserProperties in CustomAnalytics walks the list and calls a function only while
 * its property is still missing.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace QN.Analytics.Custom;

/// <summary>What kind of machine this is. Nothing of it tells whose.</summary>
internal static class DeviceFacts
{
    /// <summary>
    /// The ram value is in megabytes: shifting right by 20 divides by 1048576, so 17179869184 bytes
    /// give 16384. Without a graphics card vram is 0 and gpu is empty.
    /// </summary>
    public static IEnumerable<(string Name, Func<string> Value)> All { get; } =
    [
        ("device_platform", static () => PlatformDetector.GetPlatform().ToString()),
        ("library_version", static () => "2.6.3"),
        ("device_type", static () => "Desktop"),
        ("device_id", static () => SystemInfo.DeviceId),
        ("device_model", static () => Hardware.Model),
        ("ram", static () => (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture)),
        ("cpu", static () => $"{Hardware.Processor}; {Hardware.ProcessorMegahertz} MHz; x{Environment.ProcessorCount}"),
        ("vram", static () => (Hardware.Graphics?.Megabytes ?? 0).ToString(CultureInfo.InvariantCulture)),
        ("gpu", static () => Hardware.Graphics is { } card ? $"{card.Vendor}; {card.Name}; v{card.Version}; {card.Interface}" : ""),
        ("os_family", static () => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "MacOSX" : "Linux"),
        ("os_name", static () => RuntimeInformation.OSDescription),
        ("language", static () => SystemInfo.Language.ToString()),
    ];
}

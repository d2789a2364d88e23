/*
 * Gives the benchmarks that register it a context without logger or log tags, whose device storage
 * lives only in memory.
 */
namespace Tillory.Bench;

/// <summary>A game with nothing switched on.</summary>
internal sealed class BenchProject : IProjectContext
{
    public static VersionInfo Version { get; } = new(0, 0, 0, 0);
    public static Type? LogTags => null;
    public static IExtendedLogger? Logger => null;
    public static EnumSettings EnumSettings { get; } = new();
    public static IDeviceStorage DeviceStorage { get; } = new InMemoryStorage();
}

using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Tests;

/// <summary>Stands in for the game: settings live in memory, files in a folder that goes with the tests.</summary>
public sealed class TestProject : IProjectContext
{
    public static VersionInfo Version { get; } = new(0, 35, 0, 17);
    public static Type? LogTags => null;
    public static IExtendedLogger? Logger => null;
    public static EnumSettings EnumSettings { get; } = new();
    public static IDeviceStorage DeviceStorage { get; } = new InMemoryStorage();

    [ModuleInitializer]
    internal static void Register()
    {
        ProjectContextResolver.Register<TestProject>();
        string folder = Directory.CreateTempSubdirectory("tillory-tests-").FullName;
        AppPaths.Data = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}

using System.Runtime.CompilerServices;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Tests;

/// <summary>Lets the tests log like the game, with files in a folder that goes with them.</summary>
internal static class GameProject
{
    [ModuleInitializer]
    internal static void Register()
    {
        ProjectContextResolver.Register<FarmContext>();
        SystemInfo.Language = SystemLanguage.English;
        string folder = Directory.CreateTempSubdirectory("tillory-tests-").FullName;
        AppPaths.Data = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}

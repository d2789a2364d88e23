/*
 * Sets up the gallery for the tests derived from it. The static constructor sets the content and
 * data folders once per process, before the first instance builds its headless game from them.
 * Errors reported during a test are collected and checked in Dispose, after the game has shut
 * down.
 */
using System.Runtime.CompilerServices;
using QN.Utils;
using Tillory.Context;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Gallery.Tests;

/// <summary>The gallery from the built content, without a window. Nothing may go wrong in it.</summary>
public abstract class GalleryTest : IDisposable
{
    private readonly List<string> _errors = [];

    static GalleryTest()
    {
        ProjectContextResolver.Register<FarmContext>();
        AppPaths.Content = ContentFolder();
        string folder = AppPaths.Data = Directory.CreateTempSubdirectory("tillory-gallery-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }

    protected GalleryTest()
    {
        Game = new Headless(AppPaths.Content) { WaitsForDisk = true };
        Report.ErrorFound += _errors.Add;
        Report.ExceptionThrown += (exception, source) => _errors.Add($"{source}: {exception}");
    }

    protected Headless Game { get; }

    public void Dispose()
    {
        Game.Dispose();
        Assert.Empty(_errors);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the content is found whatever the
    /// working directory is.
    /// </summary>
    private static string ContentFolder([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "build", "content");
}

using System.Runtime.CompilerServices;
using QN.Utils;
using Quarnel.AdSystem;
using Tillory;
using Tillory.Engine.Desktop;

if (Arguments.Read(args) is not { } arguments) return 2;
if (arguments.Data is { } data) AppPaths.Data = data;
if (arguments.Content is { } content) AppPaths.Content = content;
using OneGame? game = OneGame.TryOpen(AppPaths.Data);
if (game == null) return 0;
ProjectContextResolver.Register<FarmContext>();

TaskScheduler.UnobservedTaskException += static (_, lost) => MainThread.Post(() => Report.Exception(lost.Exception));

// What the first frames read is made ready while the window opens.
Task.Run(ConfigRecords.Prepare).Forget();
Task.Run(static () => AdConfig.Read("{}")).Forget();

int errors = 0;
EngineConsole.Written += record => errors += record.Kind is ConsoleKind.Log or ConsoleKind.Warning ? 0 : 1;
int code = DesktopHost.Run(() =>
{
    Configs.SetBuildType(arguments.Build);
    Assets.Open(AppPaths.Content);
    if (!Configs.IsProd) StartTools();
    if (arguments.Watch is { } notes) StartWorkshop(notes, arguments.Gallery != null);
    if (arguments.Gallery is { } page) GalleryPage.Open(page);
    else Scenes.Load("EntryPoint");
    if (arguments.Tour is { } tour) Pictures.TakeAll(tour).Forget();
    else if (arguments.Picture is { } picture) Pictures.Take(picture).Forget();
    if (arguments.Frames > 0) QuitAfter(arguments.Frames).Forget();
});
return errors > 0 ? 1 : code;

// On its own, so that players' builds do not even load the tools.
[MethodImpl(MethodImplOptions.NoInlining)]
static void StartTools() => DebugTools.Start();

[MethodImpl(MethodImplOptions.NoInlining)]
static void StartWorkshop(string notes, bool isGallery)
{
    var node = new Node(nameof(Workshop));
    node.Keep();
    node.Add(isGallery ? new Workshop(notes, static (_, _) => ReopenPage()) : new Workshop(notes, new GameRemaker(notes).Remake));
}

static Task ReopenPage()
{
    GalleryPage.Open(GalleryPage.Current);
    return Task.CompletedTask;
}

static async Task QuitAfter(int frames)
{
    await Frames.Until(() => Time.Frame >= frames);
    App.Quit();
}

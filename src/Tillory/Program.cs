using Tillory;
using Tillory.Engine;
using Tillory.Engine.Desktop;
using Tillory.Gallery;

if (Arguments.Read(args) is not { } arguments) return 2;
if (arguments.Data is { } data) AppPaths.Data = data;
if (arguments.Content is { } content) AppPaths.Content = content;
return DesktopHost.Run(() =>
{
    Assets.Open(AppPaths.Content);
    ComposedPage.Open(arguments.Gallery ?? "level");
    if (arguments.Picture is { } picture) TakePicture(picture).Forget();
});

// After a moment, so that what appears with a move has arrived.
static async Task TakePicture(string file)
{
    await Frames.Delay(1);
    if (await Screen.Capture() is { } picture) File.WriteAllBytes(file, picture.ToPng());
    App.Quit();
}

namespace Tillory;

/// <summary>Pictures of what the window shows, to be looked at. A window of one colour is an error. The program ends after them.</summary>
internal static class Pictures
{
    /// <summary>So long after a page has opened, everything that appears with a move has arrived.</summary>
    private const double Wait = 1;

    public static async Task Take(string file)
    {
        await Save(file);
        App.Quit();
    }

    /// <summary>One of each page of the gallery.</summary>
    public static async Task TakeAll(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (string page in GalleryPage.All)
        {
            GalleryPage.Open(page);
            await Save(Path.Combine(folder, page + ".png"));
        }
        App.Quit();
    }

    private static async Task Save(string file)
    {
        await Frames.Delay(Wait);
        Pixels picture = await Screen.Capture() ?? throw new InvalidOperationException("There is no window to take a picture of.");
        File.WriteAllBytes(file, picture.ToPng());
        if (picture.IsPlain) EngineConsole.WriteError($"The window shows nothing but one colour in {file}.");
    }
}

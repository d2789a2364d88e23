namespace Tillory.ContentBuilder;

/// <summary>A game that is open while its content is worked on. The folder holds what it is told, and when its content was built.</summary>
internal sealed class OpenGame(string folder, string assetsFolder)
{
    private const int Interval = 100;

    private readonly string _built = Path.Combine(folder, "built"), _faults = Path.Combine(folder, "content.faults");

    /// <summary>Ends when something below the assets folder was saved, came or went since the last time.</summary>
    public void WaitForChange()
    {
        while (!new DirectoryInfo(assetsFolder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories)
            .Any(file => file.LastWriteTimeUtc > File.GetLastWriteTimeUtc(_built))) Thread.Sleep(Interval);
        File.WriteAllText(_built, "");
    }

    /// <summary>Shows what is wrong above the game, until nothing is.</summary>
    public void Tell(IEnumerable<string> faults)
    {
        string text = string.Join('\n', faults), unfinished = _faults + ".new";
        if (text.Length == 0)
        {
            File.Delete(_faults);
            return;
        }
        File.WriteAllText(unfinished, text);
        File.Move(unfinished, _faults, overwrite: true);
    }
}

namespace Tillory.ContentBuilder;

/// <summary>A game that is open while its content is worked on. The folder holds what it is told, and when its content was built.</summary>
public sealed class OpenGame(string folder, string assetsFolder)
{
    private const int Interval = 100;

    private readonly string _built = Path.Combine(folder, "built"), _faults = Path.Combine(folder, "content.faults");

    /// <summary>Until something below the assets folder has changed since the last time. False when the game is closed: its folder is gone.</summary>
    public bool WaitForChange()
    {
        for (; File.Exists(_built); Thread.Sleep(Interval))
            if (TakeChange()) return true;
        return false;
    }

    /// <summary>Builds, and begins again when that fails because files went away meanwhile: editors save so, and git changes whole folders.</summary>
    public T Build<T>(Func<T> build)
    {
        while (true)
        {
            try
            {
                return build();
            }
            catch (Exception) when (TakeChange())
            {
            }
        }
    }

    private bool TakeChange()
    {
        DateTime now = DateTime.UtcNow, built = File.GetLastWriteTimeUtc(_built);
        var all = new DirectoryInfo(assetsFolder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories);
        if (!File.Exists(_built) || !all.Any(file => file.LastWriteTimeUtc > built)) return false;
        File.SetLastWriteTimeUtc(_built, now);
        return true;
    }

    /// <summary>Shows what is wrong above the game, until nothing is.</summary>
    public void Tell(IEnumerable<string> faults)
    {
        if (!Directory.Exists(folder)) return;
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

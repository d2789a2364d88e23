namespace Tillory.Engine;

/// <summary>The two folders of the program: one it writes to, one it came with.</summary>
public static class AppPaths
{
    private static string _data = DefaultData;
    private static bool _isDataThere;

    /// <summary>Saves, settings and everything else that must outlive the program. Can be set, before first use, to play from another folder.</summary>
    public static string Data
    {
        get
        {
            if (!_isDataThere) _isDataThere = TryCreate(_data);
            return _data;
        }
        set
        {
            _data = Path.TrimEndingDirectorySeparator(Path.GetFullPath(value));
            _isDataThere = TryCreate(_data);
        }
    }

    /// <summary>What was shipped with the program. Read only.</summary>
    public static string Content { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Whether a text from outside may become the name of a file: it leads to no other folder.</summary>
    public static bool IsFileName(string text) => text.Trim('.').Length > 0 && !text.Contains('\\') && text.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;

    private static string DefaultData => Path.GetFullPath(
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tillory"));

    // A full disk costs the saves, not the game. As soon as there is room again, the next one succeeds.
    private static bool TryCreate(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Report.ErrorOnce($"The folder {folder} cannot be made: {error.Message}");
            return false;
        }
    }
}

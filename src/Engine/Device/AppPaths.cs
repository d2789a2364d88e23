namespace Tillory.Engine;

/// <summary>The two folders of the program: one it writes to, one it came with.</summary>
public static class AppPaths
{
    private static string? _data;

    /// <summary>Saves, settings and everything else that must outlive the program. Can be set, before first use, to play from another folder.</summary>
    public static string Data
    {
        get => _data ??= Create(DefaultData);
        set => _data = Create(Path.GetFullPath(value));
    }

    /// <summary>What was shipped with the program. Read only.</summary>
    public static string Content { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Whether a text from outside may become the name of a file: it leads to no other folder.</summary>
    public static bool IsFileName(string text) => text.Trim('.').Length > 0 && !text.Contains('\\') && text.IndexOfAny(Path.GetInvalidFileNameChars()) < 0;

    private static string DefaultData =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tillory");

    private static string Create(string folder) => Directory.CreateDirectory(folder).FullName;
}

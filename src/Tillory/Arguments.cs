namespace Tillory;

/// <summary>What the program was asked for.</summary>
/// <param name="Gallery">A page of the gallery to open in place of the game.</param>
/// <param name="Tour">A folder for pictures of all pages of the gallery; then the program ends.</param>
/// <param name="Data">The folder for saves and settings.</param>
/// <param name="Content">The folder with the built content.</param>
/// <param name="Picture">A PNG file to write what the window shows to; then the program ends.</param>
/// <param name="Frames">After so many frames the program ends; 0 for never.</param>
/// <param name="Watch">A folder in which "./play --watch" tells of changes. The game shows them while it runs.</param>
/// <param name="Build">For whom the game runs: its players, its testers or its makers.</param>
internal sealed record Arguments(
    string? Gallery = null, string? Tour = null, string? Data = null, string? Content = null,
    string? Picture = null, int Frames = 0, string? Watch = null, BuildType Build = BuildType.PRODUCTION)
{
    private const string Usage = "Tillory [--gallery PAGE] [--tour FOLDER] [--data FOLDER] [--content FOLDER] "
        + "[--picture FILE] [--frames NUMBER] [--build prod|int|dev]";

    /// <summary>Null, after saying what is right, when something is wrong.</summary>
    public static Arguments? Read(string[] words)
    {
        var read = new Arguments();
        for (int i = 0; i < words.Length; i += 2)
        {
            string? value = i + 1 < words.Length ? words[i + 1] : null;
            Arguments? more = (words[i], value) switch
            {
                (_, null) => null,
                ("--gallery", _) => read with { Gallery = value },
                ("--tour", _) => read with { Tour = value },
                ("--data", _) => read with { Data = value },
                ("--content", _) => read with { Content = value },
                ("--picture", _) => read with { Picture = value },
                ("--watch", _) => read with { Watch = value },
                ("--frames", _) when int.TryParse(value, out int frames) => read with { Frames = frames },
                ("--build", "prod") => read with { Build = BuildType.PRODUCTION },
                ("--build", "int") => read with { Build = BuildType.INT },
                ("--build", "dev") => read with { Build = BuildType.DEV },
                _ => null,
            };
            if (more == null)
            {
                Console.Error.WriteLine(Usage);
                return null;
            }
            read = more;
        }
        return read;
    }
}

using System.Security.Cryptography;

namespace Tillory.Server;

/// <summary>Gives out the files of a folder, and nothing outside it.</summary>
public sealed class FileService(string folder) : IService
{
    private readonly string _folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    /// <summary>Turns what was asked for into the path of a file in the folder.</summary>
    public Func<string, string> Locate { get; set; } = static path => path;

    public Reply? Answer(Request request)
    {
        string file = Path.GetFullPath(Path.Combine(_folder, Locate(request.Path)));
        if (!file.StartsWith(_folder, StringComparison.Ordinal) || !File.Exists(file)) return null;
        byte[] contents = File.ReadAllBytes(file);
        return new Reply(200, contents, $"\"{Convert.ToHexStringLower(SHA256.HashData(contents).AsSpan(0, 8))}\"");
    }
}

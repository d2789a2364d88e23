using System.Security.Cryptography;
using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>Results of earlier runs, found by a key that names everything they depend on.</summary>
public sealed class BuildCache(string folder)
{
    private static readonly TimeSpan KeptUnused = TimeSpan.FromDays(14);

    private int _made;

    /// <summary>How many results had to be made because there was none.</summary>
    public int Made => _made;

    /// <summary>The kept result for this key, or a new one that is kept from now on.</summary>
    public byte[] Get(string key, Func<byte[]> make)
    {
        string name = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)))[..32];
        string path = Path.Combine(folder, name[..2], name);
        if (File.Exists(path))
        {
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            return File.ReadAllBytes(path);
        }
        byte[] made = make();
        Interlocked.Increment(ref _made);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = $"{path}.{Environment.CurrentManagedThreadId}";
        File.WriteAllBytes(unfinished, made);
        File.Move(unfinished, path, true);
        return made;
    }

    /// <summary>Throws away what nobody has asked for in a long time.</summary>
    public void Sweep()
    {
        if (!Directory.Exists(folder)) return;
        foreach (FileInfo file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
            if (DateTime.UtcNow - file.LastWriteTimeUtc > KeptUnused) file.Delete();
    }

    public static string HashOf(string file) => HashOfBytes(File.ReadAllBytes(file));

    public static string HashOfTexts(params IEnumerable<string> texts) => HashOfBytes(Encoding.UTF8.GetBytes(string.Join('\n', texts)));

    public static string HashOfBytes(byte[] contents) => Convert.ToHexStringLower(SHA256.HashData(contents));
}

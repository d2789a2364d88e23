using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace QN.Utils;

/// <summary>Sends what the system still holds in memory to the disk, so that a power cut cannot undo it.</summary>
internal static partial class DiskFlush
{
    /// <summary>Hears the path of everything that has been flushed.</summary>
    internal static event Action<string>? Done;

    public static void File(string path)
    {
        using SafeFileHandle file = System.IO.File.OpenHandle(path, FileMode.Open, FileAccess.Write);
        RandomAccess.FlushToDisk(file);
        Done?.Invoke(path);
    }

    /// <summary>Makes a new name lasting: on Unix it belongs to the folder, not to the file. Windows keeps names in its own journal.</summary>
    public static void FolderOf(string path)
    {
        if (OperatingSystem.IsWindows()) return;
        string folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        using var handle = new SafeFileHandle(Open(folder, ReadOnly), ownsHandle: true);
        if (handle.IsInvalid) return;
        RandomAccess.FlushToDisk(handle);
        Done?.Invoke(folder);
    }

    private const int ReadOnly = 0;

    // .NET opens no folders.
    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string path, int flags);
}

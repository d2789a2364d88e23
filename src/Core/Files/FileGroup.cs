namespace QN.Utils;

/// <summary>
/// Files that belong together: they change places when all of them are complete on disk, and when one cannot, the others go back.
/// What has not taken its place by the end is deleted.
/// </summary>
public sealed class FileGroup : IDisposable
{
    private readonly HashSet<string> _paths = [];

    /// <summary>Writes the new content beside the file, unless the file has it already. The last one for a path counts.</summary>
    public void Write(string path, string contents)
    {
        if (!_paths.Contains(path) && FileUtils.Has(path, contents)) return;
        _paths.Add(path);
        FileUtils.WriteTemporary(path + FileUtils.TemporarySuffix, contents);
        DiskFlush.File(path + FileUtils.TemporarySuffix);
    }

    /// <summary>Gives the new contents their places. The old ones stay as ".bac".</summary>
    public void Replace()
    {
        var replaced = new Stack<(string Path, bool WasThere)>();
        try
        {
            foreach (string path in _paths)
            {
                bool wasThere = File.Exists(path);
                FileUtils.Place(path, path + FileUtils.TemporarySuffix, withBackup: true);
                replaced.Push((path, wasThere));
            }
            foreach (string path in _paths.DistinctBy(Path.GetDirectoryName)) DiskFlush.FolderOf(path);
        }
        catch
        {
            foreach ((string path, bool wasThere) in replaced) TakeBack(path, wasThere);
            throw;
        }
    }

    public void Dispose()
    {
        foreach (string path in _paths) FileUtils.DeleteIfExists(path + FileUtils.TemporarySuffix);
    }

    private static void TakeBack(string path, bool wasThere)
    {
        if (wasThere) File.Move(path + FileUtils.BackupSuffix, path, overwrite: true);
        else File.Delete(path);
    }
}

namespace QN.Utils;

/// <summary>Files that belong together: they change places when all of them are complete on disk, and when one cannot, the others go back.</summary>
public sealed class FileGroup
{
    private readonly HashSet<string> _paths = [];

    /// <summary>Writes the new content beside the file. The last one for a path counts.</summary>
    public void Write(string path, string contents)
    {
        _paths.Add(path);
        FileUtils.WriteTemporary(path + FileUtils.TemporarySuffix, contents);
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
                FileUtils.ReplaceOrMove(path, path + FileUtils.TemporarySuffix, withBackup: true);
                replaced.Push((path, wasThere));
            }
        }
        catch
        {
            foreach ((string path, bool wasThere) in replaced) TakeBack(path, wasThere);
            throw;
        }
    }

    private static void TakeBack(string path, bool wasThere)
    {
        if (wasThere) File.Move(path + FileUtils.BackupSuffix, path, overwrite: true);
        else File.Delete(path);
    }
}

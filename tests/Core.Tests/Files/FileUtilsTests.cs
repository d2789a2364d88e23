/*
 * Runs the file, disk and directory helpers against real files, each test in a temporary folder of
 * its own. Together the tests fix when a backup is written, how sizes are rounded, what a failed
 * disk query answers and which files a directory copy leaves out.
 */
namespace Tillory.Tests.Files;

public sealed class FileUtilsTests
{
    [Fact]
    public void The_backup_is_the_content_before_the_last_save_that_asked_for_one()
    {
        using var folder = new TempFolder();
        string path = folder["file"];
        FileUtils.WriteAllText(path, "1", withBackup: true);
        // There was no earlier content, so the first save leaves no backup even though it asked
        // for one.
        Assert.Equal(["file"], Files());

        FileUtils.WriteAllText(path, "2", withBackup: true);
        FileUtils.WriteAllText(path, "3", withBackup: false);
        FileUtils.Copy(path, folder["copy"], withBackup: true);
        Assert.Equal(["copy", "file", "file.bac"], Files());
        // The backup holds "1", set aside when "2" was saved. Saving "3" without a backup left it
        // alone, so "2" is in neither file.
        Assert.Equal(("3", "1", "3"), (File.ReadAllText(path), File.ReadAllText(path + ".bac"), File.ReadAllText(folder["copy"])));

        File.Delete(path);
        // The file itself is already gone, and its backup must be deleted all the same.
        FileUtils.DeleteAllFiles(path);
        Assert.Equal(["copy"], Files());

        // Sorted because the file system promises no order.
        IEnumerable<string?> Files() => Directory.GetFiles(folder.Path).Select(Path.GetFileName).Order();
    }

    /// <summary>
    /// 1048575 bytes are 1023.999 KB, which rounds to 1024 at two decimals and so moves up to 1 MB.
    /// A negative size is read as unsigned: -1 becomes 2^64 - 1 bytes, about 2^34 GB.
    /// </summary>
    [Theory]
    [InlineData(0, "0 B")]
    [InlineData(1023, "1023 B")]
    [InlineData(1024, "1 KB")]
    [InlineData(1536, "1.5 KB")]
    [InlineData(1048575, "1 MB")]
    [InlineData(22020096, "21 MB")]
    [InlineData(1073741824, "1 GB")]
    [InlineData(-1, "17179869184 GB")]
    public void Sizes_are_shown_in_the_largest_fitting_unit(long bytes, string text) => Assert.Equal(text, FileUtils.FormatSize(bytes, 2));

    [Fact]
    public void A_disk_that_does_not_tell_its_size_counts_as_large()
    {
        Assert.InRange(DiskUtils.CheckAvailableSpace(), 1ul, DiskUtils.CheckTotalSpace());

        using var folder = new TempFolder();
        using var log = new LogWatch();
        string data = AppPaths.Data;
        AppPaths.Data = folder["gone"];
        Directory.Delete(folder["gone"]);
        ulong available = DiskUtils.CheckAvailableSpace();
        // Put back before the assertions, because the path is static and a failed assertion would
        // leave it pointing at a deleted folder.
        AppPaths.Data = data;
        Assert.Equal(DiskUtils.Unknown, available);
        Assert.Equal("Failed to call 'DiskUtilsUnsafe.CheckAvailableSpace'", Assert.Single(log.Exceptions).Message);
    }

    [Fact]
    public void A_folder_is_copied_with_all_but_the_systems_own_files()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["from/inner"]);
        File.WriteAllText(folder["from/inner/a"], "new");
        File.WriteAllText(folder["from/.DS_Store"], "");
        // Just ends like the system's file, so it must be copied: the whole name decides.
        File.WriteAllText(folder["from/my.DS_Store"], "");
        Directory.CreateDirectory(folder["to/inner"]);
        File.WriteAllText(folder["to/inner/a"], "old");

        IOUtils.CopyDirectory(folder["from"], folder["to"]);

        Assert.Equal("new", File.ReadAllText(folder["to/inner/a"]));
        Assert.Equal([folder["to/my.DS_Store"]], Directory.GetFiles(folder["to"]));
        IOUtils.CleanDirectory(folder["to"]);
        // Listing a missing folder would throw, so this also shows that cleaning keeps the folder
        // itself.
        Assert.Empty(Directory.GetFileSystemEntries(folder["to"]));
    }
}

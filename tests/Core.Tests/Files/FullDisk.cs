using System.Diagnostics;

namespace Tillory.Tests.Files;

/// <summary>
/// Fills the disk that a folder is on: a memory disk of its own where we may mount one. Elsewhere the system's always full device
/// takes the place of the file that is going to be written.
/// </summary>
internal sealed class FullDisk : IDisposable
{
    private readonly string _folder;
    private readonly string _filler;
    private readonly bool _isMounted;

    public FullDisk(string folder, string nextFile)
    {
        _folder = folder;
        _isMounted = Run("mount", "-t", "tmpfs", "-o", "size=64k", "tmpfs", folder);
        _filler = Path.Combine(folder, _isMounted ? "filler" : nextFile);
    }

    public void Fill()
    {
        if (!_isMounted)
        {
            File.CreateSymbolicLink(_filler, "/dev/full");
            return;
        }
        Assert.Throws<IOException>(() => File.WriteAllBytes(_filler, new byte[64 * 1024]));
    }

    public void MakeRoom() => File.Delete(_filler);

    public void Dispose()
    {
        if (_isMounted) Run("umount", _folder);
    }

    private static bool Run(string program, params string[] arguments)
    {
        using Process process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}

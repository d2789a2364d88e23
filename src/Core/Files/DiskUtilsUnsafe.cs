namespace QN.Utils;

/// <summary>Sizes in bytes of the disk that holds the program's data. The system's errors reach the caller.</summary>
public static class DiskUtilsUnsafe
{
    private static DriveInfo Disk => new(AppPaths.Data);

    public static ulong CheckAvailableSpace() => (ulong)Disk.AvailableFreeSpace;

    public static ulong CheckTotalSpace() => (ulong)Disk.TotalSize;

    public static ulong CheckBusySpace() => CheckTotalSpace() - CheckAvailableSpace();
}

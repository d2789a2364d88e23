using Tillory.Engine;

namespace QN.Utils;

/// <summary>Sizes in bytes of the disk that holds the program's data; <see cref="Unknown"/>, more than any disk has, when the system does not tell.</summary>
public static class DiskUtils
{
    public const ulong Unknown = ulong.MaxValue;

    public static ulong CheckAvailableSpace() => Ask(drive => drive.AvailableFreeSpace, nameof(CheckAvailableSpace));

    public static ulong CheckTotalSpace() => Ask(drive => drive.TotalSize, nameof(CheckTotalSpace));

    public static ulong CheckBusySpace() => Ask(drive => drive.TotalSize - drive.AvailableFreeSpace, nameof(CheckBusySpace));

    private static ulong Ask(Func<DriveInfo, long> size, string name) =>
        SafeCallWrapper.Call(() => (ulong)size(new DriveInfo(AppPaths.Data)), $"{nameof(DiskUtils)}.{name}").ValueOrDefault(Unknown);
}

namespace QN.Utils;

/// <summary>As <see cref="DiskUtilsUnsafe"/>, but an error is logged and answered with <see cref="Unknown"/>, more than any disk has.</summary>
public static class DiskUtils
{
    public const ulong Unknown = ulong.MaxValue;

    public static ulong CheckAvailableSpace() => Ask(DiskUtilsUnsafe.CheckAvailableSpace);

    public static ulong CheckTotalSpace() => Ask(DiskUtilsUnsafe.CheckTotalSpace);

    public static ulong CheckBusySpace() => Ask(DiskUtilsUnsafe.CheckBusySpace);

    private static ulong Ask(Func<ulong> size) => SafeCallWrapper.Call(size, $"{nameof(DiskUtilsUnsafe)}.{size.Method.Name}").ValueOrDefault(Unknown);
}

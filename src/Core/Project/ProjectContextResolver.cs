namespace QN.Utils;

/// <summary>Hands the facts of the registered project to the libraries. They are read once, at first use, and stay.</summary>
public static class ProjectContextResolver
{
    private static Lazy<Facts> _facts = Unregistered();

    public static VersionInfo Version => _facts.Value.Version;
    public static Type? LogTags => _facts.Value.LogTags;
    public static IExtendedLogger? Logger => _facts.Value.Logger;
    public static EnumSettings EnumSettings => _facts.Value.EnumSettings;
    public static IDeviceStorage DeviceStorage => _facts.Value.DeviceStorage;

    /// <summary>To be called before the first log record, best from a module initializer.</summary>
    public static void Register<T>() where T : IProjectContext =>
        _facts = new Lazy<Facts>(static () => new Facts(T.Version, T.LogTags, T.Logger, T.EnumSettings, T.DeviceStorage));

    private static Lazy<Facts> Unregistered() => new(static () => throw new InvalidOperationException(
        $"No project is known. Call {nameof(ProjectContextResolver)}.{nameof(Register)}<T>() "
        + $"with the program's {nameof(IProjectContext)} before anything is logged."));

    private sealed record Facts(VersionInfo Version, Type? LogTags, IExtendedLogger? Logger, EnumSettings EnumSettings, IDeviceStorage DeviceStorage);
}

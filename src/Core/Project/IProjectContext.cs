namespace QN.Utils;

/// <summary>
/// What these libraries must know of the game they serve. The game registers its one implementation with <see cref="ProjectContextResolver"/>.
/// </summary>
public interface IProjectContext
{
    static abstract VersionInfo Version { get; }

    /// <summary>The class whose integer constants are the game's own log tags.</summary>
    static abstract Type? LogTags { get; }

    /// <summary>Receives every record and exception that reaches the console.</summary>
    static abstract IExtendedLogger? Logger { get; }

    static abstract EnumSettings EnumSettings { get; }

    static abstract IDeviceStorage DeviceStorage { get; }
}

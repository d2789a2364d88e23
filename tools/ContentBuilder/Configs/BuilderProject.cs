using QN.Utils.Logger;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Lets the game's classes log while the builder uses them, without the game's data folder.</summary>
internal sealed class BuilderProject : IProjectContext
{
    public static VersionInfo Version => FarmContext.Version;
    public static Type? LogTags => typeof(FarmLogTag);
    public static IExtendedLogger? Logger => null;
    public static EnumSettings EnumSettings { get; } = new();
    public static IDeviceStorage DeviceStorage { get; } = new InMemoryStorage();
}

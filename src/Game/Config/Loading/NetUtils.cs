using System.Collections.Concurrent;
using QN.Utils;
using Tillory.Context;

namespace Tillory.Utils;

/// <summary>Where the game's content lies on the content servers, below their base addresses.</summary>
public static class NetUtils
{
    private static readonly ConcurrentDictionary<ConfigPack, string> PackLinks = new();

    public static string RuntimePlatformPrefix { get; } = PlatformDetector.GetPlatform() switch
    {
        RuntimePlatform.WindowsPlayer => "STANDALONEWINDOWS64",
        RuntimePlatform.OSXPlayer => "STANDALONEOSX",
        _ => "UNK",
    };

    public static string GetConfigsBasePath() => $"configs/{FarmContext.Version.ClientShortVerString}/{RuntimePlatformPrefix}";

    public static string GetConfigsPackLink(ConfigPack pack) =>
        PackLinks.GetOrAdd(pack, static pack => $"{GetConfigsBasePath()}/{pack.ConvertToString().ToLowerInvariant()}.zip");
}

namespace Tillory.Context;

/// <summary>Gives each player the configs of the test groups that the player is in: another variant, or the same one with other values.</summary>
public sealed class FarmConfigLoader(
    VersionInfo version, EngineContext context, ConfigsSettings<ConfigPack> settings, ConfigsUtils<ConfigPack> utils, IConfigPackLoader<ConfigPack> packLoader,
    CustomXmlParser parser)
    : ConfigsLoader<ConfigPack>(version, context, settings, utils, packLoader, parser)
{
    /// <summary>The files that are in memory with a group's values in them.</summary>
    private readonly HashSet<string> _patchedFiles = [];

    /// <summary>Null as long as nobody knows the player.</summary>
    private static ABTestController? Tests => GameState.SafeInstance?.ABTestController;

    public static FarmConfigLoader Create(VersionInfo version, EngineContext context, CdnRequest cdnRequest)
    {
        ConfigsSettings<ConfigPack> settings = ConfigsLoaderInitializer.CreateSettings();
        ConfigsUtils<ConfigPack> utils = ConfigsLoaderInitializer.CreateUtils(settings);
        var packLoader = new CdnConfigPackLoader<ConfigPack>(settings, utils, cdnRequest, cdnOverride: null, cdnConfigsIsActive: true);
        return new FarmConfigLoader(version, context, settings, utils, packLoader, ConfigRecords.Parser);
    }

    public override T? GetLatest<T>(string? variant = null) where T : class => base.GetLatest<T>(Prepare<T>(variant));

    public override T? GetEmbedded<T>(string? variant = null) where T : class => base.GetEmbedded<T>(Prepare<T>(variant));

    public override T? GetOutdatable<T>(out bool isOutdated, string? variant = null) where T : class =>
        base.GetOutdatable<T>(out isOutdated, Prepare<T>(variant));

    public override void Unload<T>(string? variant = null) => base.Unload<T>(ReplaceVariant<T>(variant));

    /// <summary>For another player: everything is read again under that player's groups.</summary>
    public void UnloadAllConfigs()
    {
        ClearEmbeddedConfigs();
        ClearSavedConfigs();
    }

    private static string? ReplaceVariant<T>(string? variant) where T : class, IConfig, new() =>
        Tests is { } tests ? tests.TryReplaceConfigVariant<T>(variant) : variant;

    /// <summary>What a group changes is read anew each time, and once more after the group has ended.</summary>
    private string? Prepare<T>(string? requested) where T : class, IConfig, new()
    {
        string? variant = ReplaceVariant<T>(requested);
        string file = GetUniqueConfigFilename<T>(variant);
        bool isPatched = Tests?.CheckNeedUnload<T>(variant) ?? false;
        if (isPatched) _patchedFiles.Add(file);
        if (isPatched || _patchedFiles.Remove(file)) base.Unload<T>(variant);
        return variant;
    }
}

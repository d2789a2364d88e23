namespace QN.Configs;

/// <summary>How configs are named: "DefsConfig_hard.xml" is the variant "hard" of the class DefsConfig.</summary>
public sealed class ConfigsUtils<TPack>(ConfigsSettings<TPack> settings, IEqualityComparer<TPack> comparer,
    Func<TPack, string> packToString, Func<string, TPack> stringToPack,
    Func<TPack, string> packToLink, string platformPrefix) where TPack : notnull
{
    private const string SchemaFolder = "ConfigSchemas/";

    private readonly Dictionary<(Type Type, string Variant), string> _uniqueConfigFileNameCache = [];

    public IEqualityComparer<TPack> Comparer { get; } = comparer;

    public string PlatformPrefix { get; } = platformPrefix;

    /// <summary>For the main thread: names are made once.</summary>
    public string GetUniqueConfigFileName<T>(string? variant)
    {
        (Type, string) key = (typeof(T), variant ?? "");
        if (_uniqueConfigFileNameCache.TryGetValue(key, out string? name)) return name;
        return _uniqueConfigFileNameCache[key] = WithVariant(typeof(T).Name, variant) + ".xml";
    }

    public string GetConfigsPackString(TPack pack) => packToString(pack);

    public string GetConfigsPackLink(TPack pack) => packToLink(pack);

    public TPack GetPackFromString(string text) => stringToPack(text);

    public ConfigSetup<TPack>? TryCreateSetupByType<T>() => settings.TryCreateSetup(typeof(T).Name);

    public ConfigSetup<TPack>? TryCreateSetupByFileName(string fileName) => settings.TryCreateSetup(GetConfigName(fileName));

    public static bool TryParseConfigFileName(string fileName) => TryParseConfigFileName(fileName, out _, out _);

    public static bool TryParseConfigFileName(string fileName, out string name, out string variant)
    {
        name = variant = "";
        if (fileName.Split('.', StringSplitOptions.RemoveEmptyEntries) is not [{ } stem, "xml"])
        {
            EngineConsole.WriteError($"Can't parse config file name '{fileName}'");
            return false;
        }
        int mark = stem.IndexOf('_');
        name = mark < 0 ? stem : stem[..mark];
        variant = mark < 0 ? "" : stem[(mark + 1)..];
        return true;
    }

    public static string GetConfigName(string fileName) => TryParseConfigFileName(fileName, out string name, out _) ? name : "";

    public static string GetConfigVariant(string fileName) => TryParseConfigFileName(fileName, out _, out string variant) ? variant : "";

    /// <summary>Empty for a class that is not registered.</summary>
    public string GetEmbeddedConfigPathByType<T>(string? variant) =>
        TryCreateSetupByType<T>() is { } setup ? $"Configs/{packToString(setup.Pack)}/{WithVariant(setup.Name, variant)}" : "";

    /// <summary>All variants of a config share one schema.</summary>
    public static string GetSchemaPath(string fileName) => SchemaFolder + GetConfigName(fileName);

    private static string WithVariant(string name, string? variant) => string.IsNullOrEmpty(variant) ? name : $"{name}_{variant}";
}

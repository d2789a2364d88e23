using System.Globalization;

namespace QN.Utils.Logger;

/// <summary>What was changed on this device: it outlives the program and goes over the settings of the build.</summary>
public static class LogState
{
    private const string TagsKey = "LogTags";
    private const string TypesKey = "LogTypes";
    private const string FileLoggingKey = "EnableFileLogging";
    private const char Separator = '|';

    private static IDeviceStorage Storage => ProjectContextResolver.DeviceStorage;

    public static bool IsFileLoggingEnabled
    {
        get => Storage.GetBool(FileLoggingKey);
        set => Storage.SetBool(FileLoggingKey, value);
    }

    public static void SaveTags(IEnumerable<int> tags) => Storage.SetString(TagsKey, string.Join(Separator, tags));

    public static void SaveTypes(IEnumerable<TraceType> types) =>
        Storage.SetString(TypesKey, string.Join(Separator, types.Select(LogTypeFactory.ConvertToString)));

    /// <summary>The stored tags, or the given ones when none are stored. A piece that is no number is left out.</summary>
    public static IReadOnlySet<int> LoadTags(IReadOnlySet<int> tags)
    {
        string[] pieces = Load(TagsKey);
        if (pieces.Length == 0) return tags;
        var stored = new HashSet<int>();
        foreach (string piece in pieces)
            if (int.TryParse(piece, NumberStyles.Integer, CultureInfo.InvariantCulture, out int tag)) stored.Add(tag);
        return stored;
    }

    public static IReadOnlySet<TraceType> LoadTypes(IReadOnlySet<TraceType> types)
    {
        string[] pieces = Load(TypesKey);
        return pieces.Length == 0 ? types : pieces.Select(LogTypeFactory.Parse).ToHashSet();
    }

    private static string[] Load(string key) => Storage.GetString(key).Split(Separator, StringSplitOptions.RemoveEmptyEntries);
}

namespace Tillory.Core.State;

/// <summary>Remembers how the last save of each document ended. When it cannot be loaded one day, that says why.</summary>
internal static class GameStateLogger
{
    private const string Success = "success";
    private const string Started = "started";
    private const string Unknown = "unknown";

    public static void Set(string fileName, Exception? error) =>
        ProjectContextResolver.DeviceStorage.SetString(GetKey(fileName), error?.GetType().Name ?? Success);

    public static bool Has(string fileName) => ProjectContextResolver.DeviceStorage.HasKey(GetKey(fileName));

    public static void Forget(string fileName) => ProjectContextResolver.DeviceStorage.DeleteKey(GetKey(fileName));

    /// <summary>"started" when the program ended in the middle: the unfinished file is still there.</summary>
    public static string Get(string fileName)
    {
        string result = ProjectContextResolver.DeviceStorage.GetString(GetKey(fileName), Unknown);
        bool isUnfinished = File.Exists(XmlUtils.GetDefaultDocumentPath(fileName) + FileUtils.TemporarySuffix);
        return isUnfinished && result is Success or Unknown ? Started : result;
    }

    private static string GetKey(string fileName) => fileName + "_latest_result";
}

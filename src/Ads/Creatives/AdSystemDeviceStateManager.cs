namespace Quarnel.AdSystem;

/// <summary>Keeps the last config from the server, so that one that has not changed need not come again.</summary>
internal sealed class AdSystemDeviceStateManager(AdCommonSettings common)
{
    public AdSystemDeviceState State { get; private set; } = new();

    private static string StatePath => Path.Combine(AppPaths.Data, "AdSystem", "state.json");

    public void LoadDeviceState()
    {
        if (!File.Exists(StatePath)) return;
        try
        {
            State = AdJson.Read<AdSystemDeviceState>(File.ReadAllText(StatePath));
            common.Info("Quarnel.AdSystemDeviceStateManager.LoadDeviceState: device state successfully loaded from '{0}'", StatePath);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemDeviceStateManager.LoadDeviceState: failed to load device state from '{0}' = {1}", StatePath, exception);
        }
    }

    public void SaveConfigJsonToCache(string etag, string json)
    {
        State = new AdSystemDeviceState { ConfigETagHash = etag, ConfigBase64 = EncodingUtils.StringToBase64(json) };
        SaveDeviceState();
    }

    public void ResetCachedConfig() => SaveConfigJsonToCache("", "");

    /// <summary>Nothing when there is none. One that is damaged is given up.</summary>
    public string TryGetCachedConfigText()
    {
        EncodingResult text = EncodingUtils.TryToDecodeStringFromBase64(State.ConfigBase64);
        common.Info("Quarnel.AdSystemDeviceStateManager.TryGetCachedConfigText: value = '{0}'", text.Value);
        if (text.Success) return text.Value;
        common.Error("Quarnel.AdSystemDeviceStateManager.TryGetCachedConfigText: failed to get cached config text from '{0}' = {1}",
            State.ConfigBase64, text.Exception);
        ResetCachedConfig();
        return "";
    }

    private void SaveDeviceState()
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(StatePath)!);
            FileUtils.WriteAllText(StatePath, AdJson.Write(State), withBackup: false);
            common.Info("Quarnel.AdSystemDeviceStateManager.SaveDeviceState: device state successfully saved to '{0}'", StatePath);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemDeviceStateManager.SaveDeviceState: failed to save device state to '{0}' = {1}", StatePath, exception);
        }
    }
}

internal sealed class AdSystemDeviceState
{
    /// <summary>The server's name for this version.</summary>
    public string ConfigETagHash { get; init; } = "";

    public string ConfigBase64 { get; init; } = "";
}

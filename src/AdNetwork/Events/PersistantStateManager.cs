namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Keeps it on this device. What cannot be read counts as nothing.</summary>
internal sealed class PersistantStateManager(AdCommonSettings common)
{
    private const string Key = "VentrixAdNetworkRuntimeState";

    public AnalyticsState Analytics => field ??= Load();

    public void Save()
    {
        try
        {
            ProjectContextResolver.DeviceStorage.SetString(Key, NetworkJson.Write(new PersistantState(Analytics)));
        }
        catch (Exception exception)
        {
            common.LogExceptionCallback(exception);
        }
    }

    private AnalyticsState Load()
    {
        string json = ProjectContextResolver.DeviceStorage.GetString(Key);
        if (json.Length == 0) return new AnalyticsState();
        try
        {
            if (NetworkJson.Read<PersistantState>(json).Analytics is { } state) return state;
            common.Warning("Quarnel.StateManager.Load: invalid RuntimeState from json: '{0}'", json);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.StateManager.Load: failed to parse RuntimeState from json: '{0}'", json);
            common.LogExceptionCallback(exception);
        }
        return new AnalyticsState();
    }
}

namespace Quarnel.AdSystem;

/// <summary>Keeps what the player has watched, in the saved game or, when that takes nothing, on this device.</summary>
internal sealed class AdSystemGlobalStateManager(AdCommonSettings common, AdSystemSettings settings)
{
    private const string DeviceKey = "com.qn.adsystem_state";

    public AdSystemGlobalState State { get; private set; } = new();

    /// <summary>An empty text changes nothing.</summary>
    public void LoadGlobalState(string json)
    {
        if (string.IsNullOrEmpty(json)) return;
        try
        {
            State = AdJson.Read<AdSystemGlobalState>(json);
            common.Info("Quarnel.AdSystemGlobalStateManager.LoadGlobalState: global state successfully loaded from '{0}'", json);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemGlobalStateManager.LoadGlobalState: failed to load global state from '{0}' = {1}", json, exception);
        }
    }

    public void LoadGlobalStateFromDevice()
    {
        if (settings.SaveCallback == null) LoadGlobalState(ProjectContextResolver.DeviceStorage.GetString(DeviceKey));
    }

    public void SaveGlobalState()
    {
        try
        {
            string json = AdJson.Write(State);
            if (settings.SaveCallback is { } save) save(json);
            else ProjectContextResolver.DeviceStorage.SetString(DeviceKey, json);
            common.Info("Quarnel.AdSystemGlobalStateManager.SaveGlobalState: global state successfully saved = {0}", json);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AdSystemGlobalStateManager.SaveGlobalState: failed to save global state = {0}", exception);
        }
    }

    /// <summary>Begins a new day, and a new week on Mondays.</summary>
    public void FlushHistory()
    {
        DateTime today = settings.GameTimeCallback().Date;
        long day = TimeUtils.ConvertToUnixTimestamp(today);
        if (day == State.CurrentDay) return;
        AdHistory[] histories = [State.InterstitialHistory, State.RewardedHistory];
        bool isNewWeek = today >= FindNextMonday(TimeUtils.ConvertFromUnixTimestamp(State.CurrentDay));
        foreach (AdHistory history in histories)
        {
            if (isNewWeek) history.FlushWeek();
            history.FlushDay();
        }
        State.CurrentDay = day;
        common.Info("Quarnel.AdSystemGlobalStateManager.FlushHistory: day = {0}, isNewWeek = {1}", day, isNewWeek);
    }

    private static DateTime FindNextMonday(DateTime day) => day.AddDays(7 - ((int)day.DayOfWeek + 6) % 7);
}

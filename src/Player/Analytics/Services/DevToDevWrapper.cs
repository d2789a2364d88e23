using System.Globalization;

namespace Tillory.Analytics;

/// <summary>The client of another analytics service.</summary>
public interface IDevToDevSdk
{
    void Init(string appKey, string userId, bool verbose, string applicationVersion);
    void LevelUp(int level);
    void CurrentBalance(IReadOnlyDictionary<string, long> balance);
    void StartProgressionEvent(string name);
    void FinishProgressionEvent(string name, bool isSuccessful);
}

/// <summary>Begins when it first has something to tell and may. This game has no such service.</summary>
public sealed class DevToDevWrapper(IDevToDevSdk? sdk)
{
    private bool _isInitialized;

    public void OnLevelUp(int levelIndex) => Tell(service => service.LevelUp(levelIndex));

    public void SoftBalance(int softAmount) => Tell(service => service.CurrentBalance(new Dictionary<string, long> { ["soft"] = softAmount }));

    public void StartProgressionEvent(int levelIndex) => Tell(service => service.StartProgressionEvent(levelIndex.ToString(CultureInfo.InvariantCulture)));

    public void FinishProgressionEvent(int levelIndex, bool isLevelWon) =>
        Tell(service => service.FinishProgressionEvent(levelIndex.ToString(CultureInfo.InvariantCulture), isLevelWon));

    private void Tell(Action<IDevToDevSdk> action)
    {
        if (sdk == null) return;
        if (!_isInitialized)
            sdk.Init(Configs.Current.DtdAnalyticsAppId, SystemInfo.DeviceId, verbose: !Configs.IsProd, ProjectContextResolver.Version.ClientVerString);
        _isInitialized = true;
        action(sdk);
    }
}

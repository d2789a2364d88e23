using QN.Analytics.Amplitude;
using QN.Analytics.Custom;
using Tillory.Analytics.Adjust;

namespace Tillory.Analytics;

/// <summary>Hears all that is told to analytics, and passes it on to the services that this build has.</summary>
public sealed class GameAnalytics : SingleInstance<GameAnalytics>
{
    public GameAnalytics()
    {
        EventManager.Subscribe<IAnalyticsEvent>(this, told => Amplitude.LogEvent(told));
        EventManager.Subscribe<UserProperty>(this, property => Amplitude.SetUserProperty(property.Name, property.Value));
    }

    public AnalyticsFacade Amplitude { get; private set; } = new();

    /// <summary>Phones bring these two along. This build has neither.</summary>
    public AdjustAnalyticsWrapper Adjust { get; private set; } = new(null);

    /// <inheritdoc cref="Adjust"/>
    public DevToDevWrapper DevToDev { get; private set; } = new(null);

    /// <summary>Null where the platform brings none.</summary>
    public IFirebaseSdk? Firebase { get; set; }

    /// <summary>To be called once, before anything is told. A service without settings is not there.</summary>
    public void Open(AmplitudeSettings? amplitude, CustomAnalyticsSettings? custom, IAdjustSdk? adjust = null, IDevToDevSdk? devToDev = null)
    {
        Amplitude = new AnalyticsFacade(amplitude, custom);
        Adjust = new AdjustAnalyticsWrapper(adjust);
        if (adjust != null) EngineContext.Instance.Node.Add(new AdjustBehaviourWrapper()).Init(adjust);
        DevToDev = new DevToDevWrapper(devToDev);
    }
}

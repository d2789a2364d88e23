namespace QN.Analytics.Custom;

/// <summary>Gives the client its turn in every frame.</summary>
public sealed class AnalyticsUpdateTrigger : Component, IUpdate
{
    private CustomAnalytics? _analytics;

    public void Init(CustomAnalytics analytics) => _analytics = analytics;

    public void Update() => _analytics?.Update();
}

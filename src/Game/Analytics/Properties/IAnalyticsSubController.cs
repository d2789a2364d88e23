namespace Tillory.Core.Controller.Analytics;

/// <summary>Keeps one group of what analytics know of the player up to date.</summary>
public interface IAnalyticsSubController
{
    void Reset();
    void Init();
    void PostLoad();

    /// <summary>Tells the whole group again.</summary>
    void UpdateUserProperties();
}

namespace Tillory.Core.Controller.Ads;

/// <summary>The client of the service that chooses among many networks. Each kind of ad is a unit with an id. Calls back on the main thread.</summary>
public interface IAppLovinSdk
{
    /// <summary>Who hears of the units. To be set before <see cref="Initialize"/>.</summary>
    IAppLovinListener? Listener { get; set; }

    void Initialize(string sdkKey, bool isVerbose);

    bool IsReady(string adUnitId);

    void Load(string adUnitId);

    void Show(string adUnitId);
}

public interface IAppLovinListener
{
    void OnInitialized();

    void OnLoaded(string adUnitId);

    void OnLoadFailed(string adUnitId);

    void OnDisplayed(string adUnitId);

    void OnDisplayFailed(string adUnitId, AdError error);

    void OnRewardReceived(string adUnitId);

    void OnHidden(string adUnitId);

    void OnRevenuePaid(string adUnitId, AppLovinAdInfo ad);
}

/// <param name="Revenue">In dollars.</param>
public sealed record AppLovinAdInfo(string AdFormat, string NetworkName, string CountryCode, string Placement, string NetworkPlacement,
    double Revenue, string RevenuePrecision, string DspName, string CreativeId);

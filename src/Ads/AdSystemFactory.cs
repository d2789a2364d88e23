namespace Quarnel.AdSystem.Init;

public static class AdSystemFactory
{
    /// <summary>The system does nothing until it is told to begin.</summary>
    public static IAdSystem Create(
        AdCommonSettings commonSettings, AdSystemSettings systemSettings, IAdWindowManager windowManager, IAdNetwork? adNetwork = null)
    {
        var holder = new AdSystemRuntimeStateHolder();
        var history = new AdSystemGlobalStateManager(commonSettings, systemSettings);
        var device = new AdSystemDeviceStateManager(commonSettings);
        var resources = new AdSystemResourceManager(commonSettings, systemSettings, device, holder);
        return new AdSystem(commonSettings, systemSettings, holder, history, device, resources,
            new AdSystemInterstitialLogic(commonSettings, systemSettings, history, resources, holder),
            new AdSystemRewardedLogic(commonSettings, systemSettings, history, resources, holder),
            new AdSystemAnalytics(commonSettings, systemSettings),
            windowManager, adNetwork);
    }
}

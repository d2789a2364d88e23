/*
 * Picks the entry for the settings' platform out of a config that is embedded as a resource. The
 * first read of CurrentConfig loads and checks it through TryLoadConfig and TryFindApp, and later
 * reads get the kept result. GetPlacementKey builds on the same property, so it can be what sets
 * off the loading.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Finds the app that this build is. Looked up once.</summary>
internal sealed class AppConfigProvider(AdCommonSettings common, AdNetworkSettings settings)
{
    private const string ResourcePath = "VentrixAdNetwork/adNetworkRuntimeConfig";

    private AdAppConfig? _config;
    private bool _isLoaded;

    public AdAppConfig? CurrentConfig
    {
        get
        {
            // The flag is set for a null result too, so a config that was not found is not looked
            // for again and its message is logged once.
            if (!_isLoaded) (_config, _isLoaded) = (TryLoadConfig(), true);
            return _config;
        }
    }

    public string CurrentPlatform => settings.Platform;

    /// <summary>
    /// Empty without an app, but it can be empty or blank with one as well, since an app needs only
    /// one of its two keys.
    /// </summary>
    public string GetPlacementKey(AdRequestType type) => CurrentConfig switch
    {
        null => "",
        { } app => type == AdRequestType.RewardedVideo ? app.DefaultRewardedPlacementKey : app.DefaultInterstitialPlacementKey,
    };

    private AdAppConfig? TryLoadConfig()
    {
        if (Assets.Resource<TextAsset>(ResourcePath) is not { } resource)
        {
            common.Warning("Quarnel.AppConfigProvider.TryLoadConfig: config not found at 'Resources/VentrixAdNetwork/adNetworkRuntimeConfig.json'");
            return null;
        }
        // The catch below serves both the parsing and the search for the app; this tells its
        // message which of them failed.
        string step = "parse RuntimeConfig from json";
        try
        {
            Dictionary<string, AdAppConfig>? apps = NetworkJson.Read<RuntimeConfig>(resource.Text).Apps;
            step = "handle RuntimeConfig from text";
            if (apps != null) return TryFindApp(apps);
            common.Error("Quarnel.AppConfigProvider.TryLoadConfig: invalid RuntimeConfig from json: '{0}'", resource.Text);
        }
        catch (Exception exception)
        {
            common.Error("Quarnel.AppConfigProvider.TryLoadConfig: failed to {0}: '{1}'", step, resource.Text);
            common.LogExceptionCallback(exception);
        }
        return null;
    }

    private AdAppConfig? TryFindApp(Dictionary<string, AdAppConfig> apps)
    {
        if (CurrentPlatform.Length == 0)
        {
            common.Info("Quarnel.AppConfigProvider.TryLoadConfig: target platform is empty, leave uninitialized");
            return null;
        }
        // The platform must match letter for letter, case included: the reader's tolerance for
        // case covers property names, not the keys of a dictionary.
        if (!apps.TryGetValue(CurrentPlatform, out AdAppConfig? app))
        {
            common.Info("Quarnel.AppConfigProvider.TryLoadConfig: no app config found for platform '{0}'", CurrentPlatform);
            return null;
        }
        if (string.IsNullOrWhiteSpace(app.Name))
        {
            common.Error("Quarnel.AppConfigProvider.TryLoadConfig: app config found for platform '{0}' but it has empty name", CurrentPlatform);
            return null;
        }
        // One key is enough. An app with only a rewarded key is accepted, and one with two blank
        // keys counts as no app.
        if (!string.IsNullOrWhiteSpace(app.DefaultInterstitialPlacementKey) || !string.IsNullOrWhiteSpace(app.DefaultRewardedPlacementKey)) return app;
        common.Error("Quarnel.AppConfigProvider.TryLoadConfig: app config found for platform '{0}' but it has empty DefaultInterstitialPlacementKey "
            + "and DefaultRewardedPlacementKey", CurrentPlatform);
        return null;
    }
}

using QN.Analytics.Amplitude;
using QN.Analytics.Custom;

namespace Tillory.Context;

/// <summary>Gives analytics the services that this build has addresses for, and what they ask of the game. The saved game may not be there yet.</summary>
public static class AnalyticsInitializer
{
    private static ConfigSettings Keys => Configs.Current;

    private static GameState? State => GameState.SafeInstance;

    public static void Open(WebRequestManager requests, Node context) => GameAnalytics.Instance.Open(
        Keys is { AmplitudeAddress.Length: > 0, AmplitudeApiKey.Length: > 0 } ? CreateAmplitude(requests) : null,
        Keys.CustomAnalyticsEndpoint.Length > 0 ? CreateCustom(context) : null);

    private static AmplitudeSettings CreateAmplitude(WebRequestManager requests) => new()
    {
        Address = Keys.AmplitudeAddress,
        ApiKey = Keys.AmplitudeApiKey,
        JsonSerializer = static value => JsonUtils.Serializer.ToJson(value, false),
        RequestManager = requests,
        LocaleCodeSelector = AnalyticsUtils.GetCurrentLocaleCode,
        IsFirstTier = static () => State is { AnalyticsController.IsFirstTier: true },
        IsPayer = static () => State is { ShopController.IsPayer: true },
        IsAvailableInCurrentCountry = static () => State is { AnalyticsController.IsAvailableCountry: true },
        ClientVerString = static () => ProjectContextResolver.Version.ClientVerString,
        DeviceId = static () => SystemInfo.DeviceId,
        UseCustomPropertyForNonFirstTier = true,
        UserIdPropertyKey = "",
        LogFormatCallback = LogInitializer.LogFormatCallback(LogTag.Analytics),
    };

    private static CustomAnalyticsSettings CreateCustom(Node context) => new()
    {
        Context = context,
        Store = StoreDetector.CurrentStore,
        Endpoint = Keys.CustomAnalyticsEndpoint,
        AppId = Keys.CustomAnalyticsAppId,
        ApiKey = Keys.CustomAnalyticsApiKey,
        AppVersion = ProjectContextResolver.Version.ClientVerString,
        IsEnabled = static () => State?.DefsController.GetFeature(FeatureNames.CustomAnalytics) ?? true,
        LogFormatCallback = LogInitializer.LogFormatCallback(LogTag.Analytics),
        LogExceptionCallback = LogInitializer.LogExceptionCallback,
        SendCustomUserIdToAmplitude = true,
        IpEchoAddress = Keys.IpEchoAddress,
        WhiteListAllEvents = true,
    };
}

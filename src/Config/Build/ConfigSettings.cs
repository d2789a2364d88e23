namespace Tillory.Context;

/// <summary>The switches of a build, and the keys of its services. An empty key: the build does without that service.</summary>
public sealed class ConfigSettings(BuildType type, ServiceKeys keys)
{
    /// <summary>The format of the saved documents. One higher: one more migration step.</summary>
    public int CurrentStateVersion => 25;

    /// <summary>Saved documents are Base64 text.</summary>
    public bool EnableEncryptState => IsProd;

    /// <summary>Newer configs than those of the build are downloaded and used.</summary>
    public bool EnableConfigs => HasContentServer;

    public bool EnableEncryptConfigs => IsProd;

    /// <summary>Bundles that did not come with the build are downloaded.</summary>
    public bool EnableRemoteBundles => type != BuildType.DEV && HasContentServer;

    public bool HasContentServer => CdnAddress.Length > 0;

    public CdnMode CdnMode => IsProd ? CdnMode.Prod : CdnMode.Dev;

    /// <summary>The base address of all content that can be downloaded.</summary>
    public string CdnAddress { get; } = keys[nameof(CdnAddress)];

    public string AmplitudeAddress { get; } = keys[nameof(AmplitudeAddress)];
    public string AmplitudeApiKey { get; } = keys[nameof(AmplitudeApiKey)];
    public string PrivacyPolicyUrl { get; } = keys[nameof(PrivacyPolicyUrl)];
    public string SupportEmail { get; } = keys[nameof(SupportEmail)];
    public string AdjustAppToken { get; } = keys[nameof(AdjustAppToken)];
    /// <summary>Of the backend that keeps logins and saved games. Without a path.</summary>
    public string BrainCloudAddress { get; } = keys[nameof(BrainCloudAddress)];

    public string BrainCloudAppId { get; } = keys[nameof(BrainCloudAppId)];
    public string BrainCloudSecretKey { get; } = keys[nameof(BrainCloudSecretKey)];
    public string HelpshiftAppId { get; } = keys[nameof(HelpshiftAppId)];
    public string HelpshiftDomainName { get; } = keys[nameof(HelpshiftDomainName)];
    public string HelpshiftRestApiKey { get; } = keys[nameof(HelpshiftRestApiKey)];
    /// <summary>The support's pages, for players at a desktop.</summary>
    public string HelpshiftDesktopUrl { get; } = keys[nameof(HelpshiftDesktopUrl)];

    /// <summary>Takes letters to the support.</summary>
    public string HelpshiftIssueUrl { get; } = keys[nameof(HelpshiftIssueUrl)];

    /// <summary>The game, as the support has it in its list.</summary>
    public string ProjectName { get; } = keys[nameof(ProjectName)];

    public string AppLovinSdkKey { get; } = keys[nameof(AppLovinSdkKey)];
    public string AppLovinInterstitialAdUnitId { get; } = keys[nameof(AppLovinInterstitialAdUnitId)];
    public string AppLovinRewardedVideoAdUnitId { get; } = keys[nameof(AppLovinRewardedVideoAdUnitId)];
    public string VungleAppId { get; } = keys[nameof(VungleAppId)];
    public string VunglePlacementId { get; } = keys[nameof(VunglePlacementId)];
    public string CustomAnalyticsEndpoint { get; } = keys[nameof(CustomAnalyticsEndpoint)];
    public string CustomAnalyticsAppId { get; } = keys[nameof(CustomAnalyticsAppId)];
    public string CustomAnalyticsApiKey { get; } = keys[nameof(CustomAnalyticsApiKey)];
    /// <summary>Answers with the caller's address. Empty: nobody asks.</summary>
    public string IpEchoAddress { get; } = keys[nameof(IpEchoAddress)];

    /// <summary>Hears of the makers' automatic tests. Without a path. Empty: there are none.</summary>
    public string TestBackendAddress { get; } = keys[nameof(TestBackendAddress)];

    // The ad network's servers: who gives the ads, has its switch, tells this machine's address and country, and hears of what was seen.
    public string AdServerAddress { get; } = keys[nameof(AdServerAddress)];
    public string AdContentAddress { get; } = keys[nameof(AdContentAddress)];
    public string AdIpAddress { get; } = keys[nameof(AdIpAddress)];
    public string AdCountryAddress { get; } = keys[nameof(AdCountryAddress)];
    public string AdEventsAddress { get; } = keys[nameof(AdEventsAddress)];
    public string AdExchangeEuropeAddress { get; } = keys[nameof(AdExchangeEuropeAddress)];
    public string AdExchangeAmericaAddress { get; } = keys[nameof(AdExchangeAmericaAddress)];
    public string AdExchangeAsiaAddress { get; } = keys[nameof(AdExchangeAsiaAddress)];
    public string AdEventsApiKey { get; } = keys[nameof(AdEventsApiKey)];

    /// <summary>Of testers' builds.</summary>
    public string AdEventsApiKeyQa { get; } = keys[nameof(AdEventsApiKeyQa)];

    public string DtdAnalyticsAppId { get; } = keys[nameof(DtdAnalyticsAppId)];

    /// <summary>Cloud login, cloud save and the server's time.</summary>
    public bool EnableCloud => BrainCloudAddress.Length > 0 && BrainCloudAppId.Length > 0 && BrainCloudSecretKey.Length > 0;

    private bool IsProd => type == BuildType.PRODUCTION;
}

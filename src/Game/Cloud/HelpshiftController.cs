using System.Globalization;

namespace Tillory.Core.Controller.Helpshift;

/// <summary>Brings the player to our support: to its pages, or to its app on phones. What is asked of it in the player's name goes there as a letter.</summary>
public sealed class HelpshiftController(
    ISavedGame owner, WebRequestManager requestManager, DefsController defs, GeoInformationController geoInformation, ShopController shop,
    CloudController cloud, ABTestController abTest, VersionController version)
    : BaseStateController(owner)
{
    private IHelpshiftSdk? _helpshift;

    private static IHelpshiftSdk? Sdk => PlatformAccounts.Support;

    public override string Name => "helpshift";

    public bool IsAvailable => Sdk != null && defs.GetFeature(FeatureNames.Helpshift);

    public bool IsActive => IsAvailable && _helpshift != null;

    /// <summary>The player can ask us to delete the account.</summary>
    public bool CanDeleteProfile => IsAvailable && defs.GetFeature(FeatureNames.DeleteProfile) && cloud is { IsAuthorizedLoggedIn: true, UserId.Length: > 0 };

    public override void Reset() => _helpshift?.Logout();

    public override void PostLoad() => Listen(defs.OnFeaturesUpdated, InitHelpshift);

    /// <summary>Opens what others have asked. False when this build does without our support's pages.</summary>
    public bool TrySafeShowFaq()
    {
        if (Sdk == null) return OpenPage();
        if (!IsActive) return false;
        _helpshift!.ShowFaqs(IntroducePlayer());
        return true;
    }

    /// <summary>Lets the player write to us there. False when this build does without our support's pages.</summary>
    public bool ShowConversation()
    {
        if (Sdk == null) return OpenPage();
        if (!IsActive) return false;
        _helpshift!.ShowConversation(IntroducePlayer());
        return true;
    }

    /// <summary>Writes to us in the player's name. False when that did not get there.</summary>
    public async Task<bool> CreateIssue(string title, string message)
    {
        ConfigSettings settings = Configs.Current;
        if (settings.HelpshiftIssueUrl.Length == 0) return false;
        string prefix = Configs.IsProd ? "" : "Qa ";
        KeyValuePair<string, string>[] form =
        [
            new("title", prefix + title),
            new("message-body", prefix + message),
            new("platform-id", settings.HelpshiftAppId),
            new("identifier", cloud.UserId.Length > 0 ? cloud.UserId : "unknown"),
            new("custom_fields", Json.Serialize(Sdk == null ? new Dictionary<string, object>() : GetCustomFieldsConfig())),
        ];
        var answer = new Promise<bool>();
        requestManager.Post(settings.HelpshiftIssueUrl, response => answer.Resolve(response.IsSuccess),
            request => request.SetFormBody(form).AddBearerAuthorization(settings.HelpshiftRestApiKey));
        return await answer;
    }

    private static bool OpenPage() => Configs.Current.HelpshiftDesktopUrl is { Length: > 0 } page && Links.OpenPage(page);

    private static Dictionary<string, object> Field(string type, string value) => new() { ["type"] = type, ["value"] = value };

    private void InitHelpshift()
    {
        if (_helpshift != null || !IsAvailable) return;
        _helpshift = Sdk!;
        _helpshift.Install(Configs.Current.HelpshiftAppId, Configs.Current.HelpshiftDomainName,
            new Dictionary<string, object> { ["enableInAppNotification"] = true, ["enableLogging"] = !Configs.IsProd });
    }

    private Dictionary<string, object> IntroducePlayer() => new() { ["customIssueFields"] = GetCustomFieldsConfig() };

    /// <summary>What our support would ask first.</summary>
    private Dictionary<string, object> GetCustomFieldsConfig() => new()
    {
        ["id"] = Field("singleline", cloud.UserId),
        ["paid"] = Field("checkbox", shop.IsPayer ? "true" : "false"),
        ["system_total_ram"] = Field("number", (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture)),
        ["country"] = Field("singleline", geoInformation.UserCountryCode),
        ["a_b_tests"] = Field("multiline", string.Join(", ", abTest.ActiveTests.Select(static test => $"group '{test.Key}' name '{test.Value}'"))),
        ["build_version"] = Field("singleline", ProjectContextResolver.Version.ClientVerString),
        ["config_version"] = Field("singleline", version.ConfigVersion),
        ["total_spent"] = Field("number", shop.GetTotalSpent().ToString("0.00", CultureInfo.InvariantCulture)),
        ["apps_list"] = Field("dropdown", Configs.Current.ProjectName),
        ["store_name"] = Field("dropdown", Sdk!.StoreName),
        ["os_list"] = Field("dropdown", Sdk.SystemName),
    };
}

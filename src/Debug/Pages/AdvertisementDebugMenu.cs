using System.Numerics;

namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Which ads could be shown now, and what the ad system knows of each.</summary>
public sealed class AdvertisementDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private readonly GuiScroll _scrollPos = new();
    private bool _showDetails;

    public override string Name => "Ads";

    private AdvertisementController Ads => GameState.AdvertisementController;

    public override void Draw()
    {
        using GuiScope page = Gui.BeginScroll(GetGridControlRect((0, 0), (12, 12), scoped: true), _scrollPos);
        if (_showDetails) DrawDetails(Ads.AdSystem.CollectDebugInfo());
        else DrawSummary();
    }

    private void DrawSummary()
    {
        (string Name, bool Value)[] answers =
        [
            ("IsProviderInitialized", Ads.IsProviderInitialized),
            ("AdSystem_Enabled", Ads.IsAdSystemEnabled),
            ("AdNetwork_Enabled", GameState.DefsController.GetFeature(FeatureNames.AdNetwork)),
            ("AdNetwork_IsReadyToUse", Ads.AdSystem.IsAdNetworkReadyToUse),
            ("AdNetwork_TestMode", Ads.AdNetworkTestMode),
            ("AdNetwork_DebugMode", Ads.AdNetworkDebugMode),
            ("CanShowInterstitialVideoAd", Ads.CanShowInterstitial),
            ("CanShowInterstitialVideoAd_AdSystem", CanShow(AdType.Interstitial, isAdSystem: true)),
            ("CanShowInterstitialVideoAd_ThirdParty", CanShow(AdType.Interstitial, isAdSystem: false)),
            ("CanShowRewardedVideoAd", Ads.CanShowAdForType(AdType.RewardAd)),
            ("CanShowRewardedVideoAd_AdSystem", CanShow(AdType.RewardAd, isAdSystem: true)),
            ("CanShowRewardedVideoAd_ThirdParty", CanShow(AdType.RewardAd, isAdSystem: false)),
            ("CanShowDailyAds", Ads.CanShowMetaAd),
        ];
        foreach ((int i, (string name, bool value)) in answers.Index()) ScopedWideLabel($"{name}: {value}", i / 11 * 6, i % 11);
        if (PlatformAccounts.Steam is { } steam) ScopedWideLabel("Steam User ID: " + steam.SteamUserId, 6, 2);
        if (ScopedWideButton("Show/hide details", 6, 11)) Switch();
    }

    private bool CanShow(AdType type, bool isAdSystem) => Ads.ActiveProvider is IAdvertisementProviderWrapper sides
        && (isAdSystem ? sides.AdSystemProvider : sides.ThirdPartyProvider).CanShowAd(type);

    private void DrawDetails(DebugContainer info)
    {
        ScopedLayoutGridLabel($"Config: '{info.ConfigVersion}'");
        foreach (AdUnitState unit in info.AdUnits) DrawUnit(unit);
        if (ScopedLayoutGridButton("Show/hide details", (12, 1))) Switch();
    }

    private void DrawUnit(AdUnitState unit)
    {
        ScopedLayoutGridLabel($"AdUnit: '{unit.Id}'");
        ScopedLayoutGridLabel($"Type: '{unit.Type}', IsValid: {Show(unit.IsValid)}, ShouldBeNext: {unit.ShouldBeNext}, WatchCount: {unit.WatchCount}");
        foreach (AdUnitResourceState file in unit.Resources)
        {
            ScopedLayoutGridLabel($"Resource: '{file.FileName}', IsEmbedded: {file.IsEmbedded}, IsDownloaded: {Show(file.IsDownloaded)}");
            if (file.RequestState.Length > 0) ScopedLayoutGridLabel($"Request state: '{file.RequestState}'");
        }
        if (!ScopedLayoutGridButton("ForceShow (debug only)", (12, 1))) return;
        if (unit.Type == "interstitial") Ads.AdSystem.ForceShowInterstitial(unit.Id);
        else if (unit.Type == "rewarded_video") Ads.AdSystem.ForceShowRewardedVideo(unit.Id);
    }

    private static string Show(bool? answer) => answer?.ToString() ?? "?";

    private void Switch()
    {
        _showDetails = !_showDetails;
        _scrollPos.Position = Vector2.Zero;
    }
}

using Tillory.Core.Controller.Ads.AgRu;
using Tillory.Core.Controller.Ads.AppLovin;

namespace Tillory.Core.Controller.Ads;

/// <summary>Chooses who shows the ads on this platform.</summary>
public static class AdProviderFactory
{
    public static IAdvertisementProvider CreateAdProvider(AdvertisementController ads, DefsController defs)
    {
        if (PlatformDetector.IsWebRuntimePlatform()) return new AgRuAdvertisementProvider(PlatformAccounts.Portal);
        return new AdSystemAdvertisementProviderWrapper(CreateThirdPartyProvider(ads, defs), ads.AdSystem, () => ads.IsAdSystemEnabled);
    }

    /// <summary>A desktop has no service of others: there the ad system stands on both sides. What it shows for the others is counted as theirs.</summary>
    private static IAdvertisementProvider CreateThirdPartyProvider(AdvertisementController ads, DefsController defs)
    {
        if (PlatformDetector.IsMobileRuntimePlatform()) return new AppLovinAdvertisementProvider(ads, defs, PlatformAds.Mediation);
        if (PlatformDetector.IsDesktopRuntimePlatform()) return new AdSystemAdvertisementProvider(ads.AdSystem) { TrackInHistory = false };
        return new VungleAdvertisementProvider(PlatformAds.VideoAds);
    }
}

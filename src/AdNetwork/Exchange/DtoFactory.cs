namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Writes the exchange what is wanted, and for what kind of machine.</summary>
internal sealed class DtoFactory(
    AdCommonSettings common, AdNetworkSettings settings, AppConfigProvider apps, UserDetector user, IGeoResolver geo, IIpResolver ip)
{
    private const int Long = 1920, Short = 1080;

    public BidRequest CreateCommonRequest(AdRequest request)
    {
        (int width, int height) = GetCreativeResolution();
        Imp video = CreateImp("video", null, CreateVideo(width, height, request.IsRewardedAd));
        var banner = new Banner([new Format(width, height)], ["jpg", "jpeg", "png"], [ApiMode.MRAID_1, ApiMode.MRAID_2, ApiMode.MRAID_3]);
        string country = geo.CountryCode, id = user.AdvertisingId;
        return new BidRequest(
            Guid.NewGuid().ToString(),
            request.IsRewardedAd ? [video] : [CreateImp("banner", banner, null), video],
            CreateApp(request.PlacementName),
            new Device(
                UserAgentProvider.UserAgent, new Geo(country.Length == 0 ? null : country),
                user.IsAdvertisingTrackingLimited ? LmtMode.Limited : LmtMode.Unrestricted, ip.IP?.ToString(),
                (OpenRtbDeviceType)DeviceDetector.DeviceType, DeviceDetector.Model, DeviceDetector.OperationSystem, id),
            new User(id),
            settings.IsTestModeCallback() ? TestMode.TestMode : TestMode.LiveMode,
            AtMode.FirstPrice, 2000, ["USD"], new Source());
    }

    private static Imp CreateImp(string id, Banner? banner, Video? video) => new(id, banner, video, InstlMode.InterstitialOrFullScreen, SecureMode.Secure);

    private static Video CreateVideo(int width, int height, bool isRewarded) => new(
        ["video/mp4"], [VideoFormat.VAST_2_0, VideoFormat.VAST_3_0, VideoFormat.VAST_2_0_Wrapper, VideoFormat.VAST_3_0_Wrapper], width, height,
        VideoPlacementType.InterstitialOrSliderOrFloating, VideoLinearity.LinearOrInStream, isRewarded ? SkipMode.No : SkipMode.Yes, BoxingAllowedMode.Yes,
        [VideoPlaybackMethod.InitiatesOnPageLoadWithSoundOn], AdPosition.FullScreen, [ApiMode.VPAID_2_0],
        new VideoExt(isRewarded ? RewardedMode.Yes : RewardedMode.No));

    private static (int Width, int Height) GetCreativeResolution() => Screen.Width > Screen.Height ? (Long, Short) : (Short, Long);

    private App CreateApp(string placementName)
    {
        if (apps.CurrentConfig == null) common.Error("Quarnel.DtoFactory.CreateApp: no config provided for platform '{0}'", apps.CurrentPlatform);
        return new App(placementName, apps.CurrentConfig?.Bundle);
    }
}

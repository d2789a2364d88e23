namespace Quarnel.VentrixAdNetwork.Internal;

// The exchange's own names and numbers, as its standard has them.

internal sealed record BidRequest(
    string id, Imp[] imp, App app, Device device, User user, TestMode test, AtMode at, int tmax, string[] cur, Source source);

internal sealed record Imp(string id, Banner? banner, Video? video, InstlMode instl, SecureMode secure);

internal sealed record Banner(Format[] format, string[] mimes, ApiMode[] api);

internal sealed record Format(int w, int h);

internal sealed record Video(
    string[] mimes, VideoFormat[] protocols, int w, int h, VideoPlacementType placement, VideoLinearity linearity, SkipMode skip,
    BoxingAllowedMode boxingallowed, VideoPlaybackMethod[] playbackmethod, AdPosition pos, ApiMode[] api, VideoExt ext);

internal sealed record VideoExt(RewardedMode rewarded);

internal sealed record App(string id, string? bundle);

internal sealed record Device(string ua, Geo geo, LmtMode lmt, string? ip, OpenRtbDeviceType devicetype, string model, string os, string ifa);

internal sealed record Geo(string? country);

internal sealed record User(string id);

internal sealed record Source;

internal enum TestMode { LiveMode = 0, TestMode = 1 }

internal enum AtMode { FirstPrice = 1, SecondPricePlus = 2 }

internal enum InstlMode { NonInterstitial = 0, InterstitialOrFullScreen = 1 }

internal enum SecureMode { NonSecure = 0, Secure = 1 }

internal enum LmtMode { Unrestricted = 0, Limited = 1 }

internal enum SkipMode { No = 0, Yes = 1 }

internal enum BoxingAllowedMode { No = 0, Yes = 1 }

internal enum RewardedMode { No = 0, Yes = 1 }

internal enum ApiMode { VPAID_1_0 = 1, VPAID_2_0 = 2, MRAID_1 = 3, ORMMA = 4, MRAID_2 = 5, MRAID_3 = 6 }

internal enum VideoFormat
{
    VAST_1_0 = 1,
    VAST_2_0 = 2,
    VAST_3_0 = 3,
    VAST_1_0_Wrapper = 4,
    VAST_2_0_Wrapper = 5,
    VAST_3_0_Wrapper = 6,
    VAST_4_0 = 7,
    VAST_4_0_Wrapper = 8,
    DAAST_1_0 = 9,
    DAAST_1_0_Wrapper = 10,
}

internal enum VideoPlacementType { InStream = 1, InBanner = 2, InArticle = 3, InFeed = 4, InterstitialOrSliderOrFloating = 5 }

internal enum VideoLinearity { LinearOrInStream = 1, NonLinearOrOverlay = 2 }

internal enum VideoPlaybackMethod
{
    InitiatesOnPageLoadWithSoundOn = 1,
    InitiatesOnPageLoadWithSoundOffByDefault = 2,
    InitiatesOnClickWithSoundOn = 3,
    InitiatesOnMouseOverWithSoundOn = 4,
    InitiatesOnEnteringViewportWithSoundOn = 5,
    InitiatesOnEnteringViewportWithSoundOffByDefault = 6,
}

internal enum AdPosition { Unknown = 0, AboveTheFold = 1, BelowTheFold = 3, Header = 4, Footer = 5, Sidebar = 6, FullScreen = 7 }

internal enum OpenRtbDeviceType
{
    MobileOrTablet = 1,
    PersonalComputer = 2,
    ConnectedTV = 3,
    Phone = 4,
    Tablet = 5,
    ConnectedDevice = 6,
    SetTopBox = 7,
}

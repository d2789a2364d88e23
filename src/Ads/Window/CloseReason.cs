namespace Quarnel.AdCommon;

/// <summary>How a show ended. Analytics know the names; those that begin with "Error_" say that nothing could be shown.</summary>
public enum CloseReason
{
    Unknown = 0,
    NotSupported = 1,
    NotAvailable = 2,

    /// <summary>Closed with the button that comes when the ad was seen.</summary>
    Completed = 3,

    /// <summary>Closed with the back key, or gone with all windows.</summary>
    Cancelled = 4,

    Error_InvalidTemplate = 5,
    Error_VideoError = 6,
    Error_VideoTimeout = 7,
    Error_UnexpectedException = 8,
    Error_ErrorResponse = 9,
    Error_InvalidResponse = 10,
    Error_InvalidCreativeFormat = 11,
    Error_MetadataRequestError = 12,
    Error_InvalidMetadata = 13,
    Error_NoMetadataCreativeFound = 14,
    Error_NoMetadataAppFound = 15,
    Error_AppIconRequestError = 16,
    Error_BackgroundAppIconError = 17,
    Error_BackgroundStaticSpriteError = 18,
    Error_BackgroundVideoError = 19,

    DisabledByConfig = 20,
}

public static class CloseReasonExtensions
{
    public static bool IsLoadingError(this CloseReason reason) => reason is >= CloseReason.Error_InvalidTemplate and <= CloseReason.Error_BackgroundVideoError;
}

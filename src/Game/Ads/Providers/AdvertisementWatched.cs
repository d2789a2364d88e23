namespace Tillory.Core.Controller.Ads;

/// <summary>An event: the player has watched an ad, though perhaps not to the end.</summary>
/// <param name="Source">What it was for, as analytics call it.</param>
/// <param name="ImpressionData">What the service that showed it says of it.</param>
/// <param name="IsInternal">It was one of our own.</param>
/// <param name="Error">Why the outside service had no ad of this type before.</param>
public sealed record AdvertisementWatched(AdType Type, string Source, AdvertisementWatchContext AdWatchContext,
    IReadOnlyDictionary<string, object?> ImpressionData, bool IsFake, bool IsInternal, AdError? Error)
{
    public static AdvertisementWatched FromOutside(AdType type, string source, AdvertisementWatchContext context,
        IReadOnlyDictionary<string, object?>? impressionData = null, AdError? error = null) =>
        new(type, source, context, impressionData ?? new Dictionary<string, object?>(), IsFake: false, IsInternal: false, error);

    public static AdvertisementWatched FromAdSystem(AdType type, string source, AdvertisementWatchContext context) =>
        new(type, source, context, new Dictionary<string, object?>(), IsFake: false, IsInternal: true, Error: null);
}

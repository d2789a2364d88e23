namespace Tillory.Core.Controller.Ads;

/// <summary>
/// An event: the player has seen a film to its end and may close it. Not every service tells; then the end of the show does.
/// </summary>
public sealed record AdvertisementSeen;

namespace Tillory.Core.Controller.Ads;

/// <summary>The ad that is shown now, and who waits for its end.</summary>
internal sealed record ActiveAdContext(AdType AdType, Action<bool>? OnFinish, string Source, AdvertisementWatchContext AdWatchContext)
{
    /// <summary>Null until it is known whether the ad counts as watched.</summary>
    public bool? Success { get; set; }
}

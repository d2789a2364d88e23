using Tillory.Ads;

namespace Tillory.Tests;

/// <summary>Ads that the player has seen to their end at once.</summary>
internal sealed class WatchedAds : IRewardedAds
{
    public Task<AdResult> Show() => Task.FromResult(AdResult.Watched);
}

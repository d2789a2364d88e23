namespace Tillory.Ads;

/// <summary>Somebody who has films to show, for which the game thanks the player.</summary>
public interface IRewardedAds
{
    Task<AdResult> Show();
}

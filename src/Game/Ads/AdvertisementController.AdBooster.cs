namespace Tillory.Core.Controller.Ads;

public sealed partial class AdvertisementController
{
    private const string AdBoosterPlacement = "InGameBooster";

    private AdBoostersInfo AdBoosters => defs.AdvertisementInfo.AdBoostersInfo;

    /// <summary>A booster for the next level can be had for watching an ad.</summary>
    public bool CanShowAdBoosterAdvertisement => defs.GetFeature(FeatureNames.AdBooster) && !IsAdBoosterReceived
        && Saved.AdBoosterDailyAdCount < AdBoosters.DailyLimit && CanShowRewardedAd(AdBoosterPlacement);

    /// <param name="onFinish">Hears whether the player has got the booster.</param>
    public void ShowAdBoosterVideo(Action<bool> onFinish)
    {
        BoosterType type = DrawAdBooster();
        if (type == BoosterType.Unknown)
        {
            Log.TraceError(FarmLogTag.Ads, "AdBoosterType is Unknown maybe there isn't any unlocked booster.");
            onFinish(false);
            return;
        }
        ShowRewardedVideo(AdBoosterPlacement, isWatched =>
        {
            if (isWatched) ReceiveAdBooster(type);
            onFinish(isWatched);
        });
    }

    private void ReceiveAdBooster(BoosterType type)
    {
        Saved.AdBoosterDailyAdCount++;
        Saved.AdBoosterType = type;
        Saved.IsAdBoosterReceived = true;
        Owner.Save();
    }

    private void ResetAdBooster()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        Saved.AdBoosterType = BoosterType.Unknown;
        Saved.IsAdBoosterReceived = false;
        Saved.IsAdBoosterUsed = false;
    }

    private BoosterType DrawAdBooster()
    {
        List<AdBoosterInfo> unlocked = AdBoosters.AdBoosterInfos.FindAll(info => boosters.IsBoosterUnlocked(info.Type));
        int ticket = Chance.Game.Next(Math.Max(1, unlocked.Sum(static info => info.Chance)));
        foreach (AdBoosterInfo info in unlocked)
            if ((ticket -= info.Chance) < 0) return info.Type;
        return BoosterType.Unknown;
    }
}

/*
 * Offers one booster for watching a rewarded video and keeps it in the saved game until its level
 * is over. ShowAdBoosterVideo draws the type first, and ReceiveAdBooster stores it once the reward
 * is earned. OnAdBoosterUsed marks it as used, and OnLevelFinished clears it. The daily count
 * outlives that reset, so the limit holds across levels.
 */
namespace Tillory.Core.Controller.Ads;

/// <content>A booster for the next level, for watching an ad before it.</content>
public sealed partial class AdvertisementController
{
    /// <summary>What the player got for an ad before a level.</summary>
    public BoosterType AdBoosterType => Saved.AdBoosterType;

    public bool IsAdBoosterReceived => Saved.IsAdBoosterReceived;
    public bool IsAdBoosterUsed => Saved.IsAdBoosterUsed;

    /// <summary>
    /// A booster that has been received and not yet cleared blocks the next offer, so there is one
    /// at a time.
    /// </summary>
    public bool CanShowAdBoosterAdvertisement => defs.GetFeature(FeatureNames.AdBooster) && !IsAdBoosterReceived
        && Saved.AdBoosterDailyAdCount < AdBoosters.DailyLimit && CanShowRewardedAd(AdPlacementNames.InGameBooster);

    private AdBoostersInfo AdBoosters => defs.AdvertisementInfo.AdBoostersInfo;

    /// <param name="onFinish">Hears whether the player has got the booster.</param>
    public void ShowAdBoosterVideo(Action<bool> onFinish)
    {
        // Drawn before the film, because the reward handed to it must name the booster; the same
        // type is then stored.
        BoosterType type = DrawAdBooster();
        if (type == BoosterType.Unknown)
        {
            Log.TraceError(FarmLogTag.Ads, "AdBoosterType is Unknown maybe there isn't any unlocked booster.");
            onFinish(false);
            return;
        }
        var reward = new RewardInfo { Boosters = [new RewardBoosterInfo { BoosterType = type, Amount = 1 }] };
        ShowRewardedVideo(AdPlacementNames.InGameBooster, onFinish, reward, onEarned: () => ReceiveAdBooster(type));
    }

    public void OnAdBoosterUsed()
    {
        Saved.IsAdBoosterUsed = true;
        Owner.Save();
    }

    /// <summary>The booster was for this level only.</summary>
    public void OnLevelFinished(LevelId levelId)
    {
        // Other kinds of level leave the booster as it is, used or not.
        if (levelId.IsRegular || levelId.IsEndless) ResetAdBooster();
    }

    private void ReceiveAdBooster(BoosterType type)
    {
        Saved.AdBoosterDailyAdCount++;
        Saved.AdBoosterType = type;
        Saved.IsAdBoosterReceived = true;
        Owner.Save();
    }

    /// <summary>The game was closed in the middle of the booster's level.</summary>
    private void TryResetAdBooster()
    {
        // Both flags are needed: a booster that was received but not used yet stays for the next
        // level.
        if (IsAdBoosterReceived && IsAdBoosterUsed) ResetAdBooster();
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
        // Draws by weight. With chances 50, 30 and 20 the ticket is 0 to 99; a ticket of 60 drops
        // to 10, then to -20, and takes the second booster. The chances needn't add up to 100.
        int ticket = Chance.Game.Next(Math.Max(1, unlocked.Sum(static info => info.Chance)));
        foreach (AdBoosterInfo info in unlocked)
            if ((ticket -= info.Chance) < 0) return info.Type;
        // Reached when nothing is unlocked or all chances are zero; the floor of 1 above keeps the
        // range of the draw from being empty.
        return BoosterType.Unknown;
    }
}

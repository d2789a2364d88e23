namespace Tillory.Core.Controller.Ads;

/// <content>Films with presents: one after the other, in sets. Every few hours all begins anew with any set but the last.</content>
public sealed partial class AdvertisementController
{
    /// <summary>The player has come far enough for them.</summary>
    public bool IsMetaAdUnlocked => defs.GetFeature(FeatureNames.MetaAd) && MetaAdvertisementInfo.SetInfos.Count > 0
        && (progress.IsLastRegularLevelWon || progress.NextRegularLevelId.GlobalIndex + 1 >= MetaAdvertisementInfo.StartLevelIndex);

    /// <summary>Today's presents are all taken, or there are no more films today: the player has watched some for other things.</summary>
    public bool WatchedMaxMetaAdSetsToday => Saved.MetaAdDailySetCount >= MetaAdvertisementInfo.MaxDailySets
        || adSystem.IsRewardedVideoLimitReached() && !CanShowRewardedAd(AdPlacementNames.Meta);

    public bool CanShowMetaAd => IsMetaAdUnlocked && !WatchedMaxMetaAdSetsToday && CanShowRewardedAd(AdPlacementNames.Meta);
    public DateTime MetaAdNextResetTime => Saved.MetaAdNextResetTime;

    /// <summary>How many films of the set are watched.</summary>
    public int MetaAdvertisementCurStepIndex => Saved.MetaAdCurStepIndex;

    public int MetaAdvertisementCurSetIndex => Saved.MetaAdCurSetIndex;

    /// <summary>Sets that were watched to their end today.</summary>
    public int MetaAdDailySetCount => Saved.MetaAdDailySetCount;

    public MetaAdvertisementInfo MetaAdvertisementInfo => defs.AdvertisementInfo.MetaAdvertisementInfo;

    public MetaAdvertisementSetInfo MetaAdvertisementCurSetInfo => MetaAdvertisementInfo.SetInfos[Saved.MetaAdCurSetIndex];

    /// <summary>The one that the player has finished.</summary>
    public MetaAdvertisementSetInfo MetaAdvertisementPrevSetInfo =>
        MetaAdvertisementInfo.SetInfos[(Saved.MetaAdCurSetIndex + MetaAdvertisementInfo.SetInfos.Count - 1) % MetaAdvertisementInfo.SetInfos.Count];

    /// <summary>Begins anew if it is time. To be called before looking at a set.</summary>
    public bool TryResetMetaAd()
    {
        DateTime now = time.InterpolatedTime, next = now + MetaAdvertisementInfo.ResetTime.Span;
        // A longer wait than this comes from a clock that was wrong the last time.
        if (!IsMetaAdUnlocked || !time.IsAvailable || (MetaAdNextResetTime > now && MetaAdNextResetTime <= next)) return false;
        BeginMetaAdAnew();
        Saved.MetaAdNextResetTime = next;
        Owner.Save();
        return true;
    }

    /// <inheritdoc cref="ShowRewardedVideo"/>
    public void ShowMetaAd(Action onEarned, Action<bool> onFinish) => ShowRewardedVideo(AdPlacementNames.Meta, onFinish,
        MetaAdvertisementCurSetInfo.StepInfos[MetaAdvertisementCurStepIndex].RewardInfo, onEarned: onEarned);

    /// <summary>A film was watched. What it brings must be handed over in the same save.</summary>
    public void AdvanceMetaAd()
    {
        Saved.MetaAdCurStepIndex++;
        if (MetaAdvertisementCurStepIndex >= MetaAdvertisementCurSetInfo.StepInfos.Count)
        {
            Saved.MetaAdCurSetIndex = (Saved.MetaAdCurSetIndex + 1) % MetaAdvertisementInfo.SetInfos.Count;
            Saved.MetaAdCurStepIndex = 0;
            Saved.MetaAdDailySetCount++;
        }
        Owner.Save();
    }

    internal void BeginMetaAdAnew()
    {
        Saved.MetaAdCurSetIndex = Chance.Game.Next(Math.Max(1, MetaAdvertisementInfo.SetInfos.Count - 1));
        Saved.MetaAdCurStepIndex = 0;
    }

    /// <summary>The configs may have fewer films than before.</summary>
    private void KeepToConfiguredFilms()
    {
        if (MetaAdvertisementInfo.SetInfos.Count == 0) return;
        if (MetaAdvertisementCurStepIndex < (MetaAdvertisementInfo.SetInfos.ElementAtOrDefault(Saved.MetaAdCurSetIndex)?.StepInfos.Count ?? 0)) return;
        Saved.MetaAdCurSetIndex = Saved.MetaAdCurStepIndex = 0;
    }
}

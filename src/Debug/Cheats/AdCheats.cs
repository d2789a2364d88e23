namespace Tillory.Cheats;

/// <summary>The films of the town, and how the player counts for analytics.</summary>
public static class AdCheats
{
    extension(AdvertisementController ads)
    {
        public void CheatResetMetaAd()
        {
            if (ads.IsMetaAdUnlocked) ads.BeginMetaAdAnew();
        }

        /// <summary>Takes the nearest set there is.</summary>
        public void CheatSetMetaAdSetIndex(int index)
        {
            ads.Saved.MetaAdCurSetIndex = Math.Clamp(index, 0, ads.MetaAdvertisementInfo.SetInfos.Count - 1);
            ads.CheatSetMetaAdStepIndex(ads.MetaAdvertisementCurStepIndex);
        }

        /// <summary>Takes the nearest step of the set.</summary>
        public void CheatSetMetaAdStepIndex(int index) =>
            ads.Saved.MetaAdCurStepIndex = Math.Clamp(index, 0, ads.MetaAdvertisementCurSetInfo.StepInfos.Count - 1);

        public void CheatSetMetaAdDailySetCount(int count) => ads.Saved.MetaAdDailySetCount = Math.Max(0, count);
    }

    extension(AnalyticsController analytics)
    {
        /// <summary>Tells of the player as if they had paid.</summary>
        public bool GetForceSetPayerState() => analytics.Saved.Common.ForceSetPayerState;

        public void CheatSetForceSetPayerState(bool isForced)
        {
            analytics.Saved.Common.ForceSetPayerState = isForced;
            analytics.Owner.Save();
        }
    }
}

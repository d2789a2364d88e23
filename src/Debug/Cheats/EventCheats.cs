namespace Tillory.Cheats;

/// <summary>Takes the player along a road, as often as one likes, and fills the chests that come after the last farm.</summary>
public static class EventCheats
{
    extension(StrikeEventController road)
    {
        /// <summary>That many levels are won.</summary>
        public void CheatSetWins(int wins)
        {
            if (!road.HasActiveEvent) return;
            road.GoTo(wins);
            road.LastAttemptLevelIndex = wins;
            road.IsLastAttemptFailed = false;
            road.Owner.Save();
        }

        /// <summary>Every road can be walked again.</summary>
        public void CheatResetCompletedIds()
        {
            road.Saved.FinishedIds.Clear();
            road.Saved.ResetActiveEventState();
            road.Owner.Save();
        }

        /// <summary>The road ends as if it was taken out of the game.</summary>
        public void CheatCompleteActiveEvent()
        {
            if (road.TryFinishEvent(StrikeEventFinishReason.Config)) road.ResetNeedShowEventHelp();
        }
    }

    extension(EndlessGameplayController chests)
    {
        public void CheatSetSuns(int suns)
        {
            if (!chests.IsEndless) return;
            chests.Saved.Suns = chests.Saved.TotalSuns = Math.Max(0, suns);
            chests.Owner.Save();
            chests.OnSunsChanged.Fire();
        }

        /// <summary>On to the next stage, without its gift.</summary>
        public void CheatAdvance()
        {
            if (!chests.CanAdvance) chests.CheatSetSuns(chests.CurPumpkinStagesSuns.ElementAtOrDefault(chests.CurStageIndex));
            chests.Advance();
        }
    }
}

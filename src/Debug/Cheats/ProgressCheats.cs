namespace Tillory.Cheats;

/// <summary>What the player has tried and achieved.</summary>
public static class ProgressCheats
{
    extension(ProgressController progress)
    {
        /// <summary>Counts a try of a farm's level.</summary>
        public void CheatIncTries(LevelId levelId)
        {
            if (!levelId.IsRegular || GameState.Instance.FarmController.GetLevelInfoById(levelId) == null) return;
            OrderedDictionary<string, LevelState> levels = progress.Saved.Regular.LevelStates;
            if (!levels.TryGetValue(levelId.ToString(), out LevelState? level)) levels[levelId.ToString()] = level = new LevelState(new LevelId(levelId));
            level.Tries++;
            progress.Owner.Save();
        }

        /// <summary>This level of a farm comes next. Whoever had won everything can buy upgrades again.</summary>
        public void CheatSetNextLevel(LevelId levelId)
        {
            (progress.Saved.Regular.NextLevel, progress.Saved.Regular.IsLastLevelWon) = (new LevelId(levelId), false);
            progress.Owner.Save();
        }
    }

    extension(AchievementsController achievements)
    {
        /// <summary>The store says that the player has it.</summary>
        public bool CheatIsAchievementCompletedInSteam(AchievementType type) =>
            achievements.GetAchievementInfo(type) is { } info && achievements.AchievementService.GetAchievementStatus(info);

        public void CheatResetAchievements()
        {
            achievements.Reset();
            achievements.AchievementService.ResetAchievements();
            achievements.Owner.Save();
        }
    }
}

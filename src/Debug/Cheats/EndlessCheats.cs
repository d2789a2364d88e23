/*
 * Moves the player among the levels after the last farm by changing the saved endless state that
 * these methods share. Those that change something ask IsActive first, which logs an error and
 * refuses until the last regular level is won. Jumps to a block or level are checked against the
 * current farm's config and then go through Enter, which stores the place, saves and tells the
 * listeners.
 */
namespace Tillory.Cheats;

/// <summary>Any of the levels that come after the last farm.</summary>
public static class EndlessCheats
{
    private static ProgressController Progress => GameState.Instance.ProgressController;

    private static EndlessProgressControllerImplState State => Progress.Saved.Endless;

    extension(EndlessProgressControllerImpl endless)
    {
        /// <summary>The player keeps their place, as far as the new block has it.</summary>
        public void CheatSetLevelBlockIndex(int index)
        {
            if (!IsActive(nameof(CheatSetLevelBlockIndex))) return;
            // From level index 7 into a block of five levels, the player lands on index 4. Without
            // a config, or with an index outside the list, nothing moves and the error is logged.
            if (endless.CurEndlessFarmConfig?.LevelBlockInfos.ElementAtOrDefault(index) is { } block)
                Enter(index, Math.Clamp(State.LevelIndex, 0, block.LevelInfos.Count - 1));
            else Log.TraceErrorFormat(FarmLogTag.Endless, "Invalid level block index '{0}'", index);
        }

        public void CheatSetLevelIndex(int index)
        {
            if (!IsActive(nameof(CheatSetLevelIndex))) return;
            if (endless.CurEndlessFarmConfig?.LevelBlockInfos.ElementAtOrDefault(State.LevelBlockIndex)?.LevelInfos.ElementAtOrDefault(index) != null)
                Enter(State.LevelBlockIndex, index);
            else Log.TraceErrorFormat(FarmLogTag.Endless, "Invalid level index '{0}'", index);
        }

        public void CheatSetNextFarm()
        {
            if (!IsActive(nameof(CheatSetNextFarm))) return;
            State.TotalFarmIndex++;
            endless.EnterNextFarm();
            Tell();
        }

        public void CheatSetNextLevel()
        {
            // Won by way of FinishLevel, not by writing the indexes here.
            if (IsActive(nameof(CheatSetNextLevel))) Progress.FinishLevel(endless.NextLevelId, 0, won: true);
        }

        /// <summary>The order in which the farms come round this time.</summary>
        public IReadOnlyList<string> CheatGetCurFarmsPermutation() => endless.GetFarmsPermutation(State.FarmsPermutationIndex);
    }

    private static bool IsActive(string action)
    {
        if (Progress.IsLastRegularLevelWon) return true;
        Log.TraceError(FarmLogTag.Endless, $"Can't {action} when endless gameplay is not active");
        return false;
    }

    private static void Enter(int block, int level)
    {
        State.LevelBlockIndex = block;
        State.LevelIndex = level;
        // Tries belong to the level that was left, so the new one starts from none.
        State.CurLevelTries = 0;
        Progress.Owner.Save();
        Tell();
    }

    private static void Tell()
    {
        // Read after the state has changed, so that listeners get the new level. Without a next
        // level nothing is fired.
        if (Progress.NextLevelId is { } next) Progress.OnNextLevelChanged.Fire(next);
    }
}

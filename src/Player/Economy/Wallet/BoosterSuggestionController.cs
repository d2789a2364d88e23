namespace Tillory.Core.Controller;

/// <summary>Suggests a booster to a player who keeps losing.</summary>
public sealed class BoosterSuggestionController(ISavedGame owner, DefsController defs) : RecordController<BoosterSuggestionControllerState>(owner)
{
    public override string Name => "booster_suggestion";

    /// <summary>Tries since the last win, for the kind of level that was played last.</summary>
    public IReadOnlyDictionary<LevelIdType, int> LevelLosses => Saved.LevelsLosses;

    public override void Init()
    {
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
    }

    /// <summary>To be asked after a loss.</summary>
    public bool NeedShowBoosterSuggestion(LevelId? levelId)
    {
        if (levelId == null) Log.TraceError(FarmLogTag.State, "LevelId is null");
        return levelId != null && IsSupported(levelId) && defs.GetFeature(FeatureNames.BoosterSuggestionOnLose)
            && LevelLosses.GetOrDefault(levelId.Type) >= defs.BoosterSuggestionOnLoseInterval;
    }

    private static bool IsSupported(LevelId levelId) => levelId.IsRegular || levelId.IsEndless;

    private void OnLevelStarted(LevelStarted started)
    {
        if (!IsSupported(started.CurLevelId)) return;
        LevelIdType type = started.CurLevelId.Type;
        int tries = LevelLosses.GetOrDefault(type) + 1;
        Saved.LevelsLosses.Clear();
        Saved.LevelsLosses[type] = tries;
        Owner.Save();
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        if (finished.LevelWon && Saved.LevelsLosses.Remove(finished.LevelId.Type)) Owner.Save();
    }
}

namespace Tillory.Core.Controller;

/// <summary>Finds what the characters tell before the next level, and remembers the levels whose story was told.</summary>
public sealed class StoryController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, ProgressController progress, DialogController dialog,
    SpriteSetupController spriteSetup)
    : RecordController<StoryControllerState>(owner)
{
    private StoryConfig _config = new();

    public override string Name => "story";

    public override void TryRefreshConfig() => _config = configs.GetLatest<StoryConfig>() ?? new StoryConfig();

    /// <summary>The story of the next level. Null when there is none, or none any more.</summary>
    public StoryLevelInfo? GetCurLevelConfig()
    {
        if (!defs.GetFeature(FeatureNames.Story) || progress.IsLastRegularLevelWon) return null;
        int level = progress.NextRegularLevelId.GlobalIndex;
        return IsLevelFinished(level) ? null : _config.LevelInfos.Find(story => story.LevelGlobalIndex == level);
    }

    public bool IsLevelFinished(int levelGlobalIndex) => Saved.FinishedLevelIndexes.Contains(levelGlobalIndex);

    public void SetLevelFinished(int levelGlobalIndex)
    {
        if (IsLevelFinished(levelGlobalIndex)) return;
        Saved.FinishedLevelIndexes.Add(levelGlobalIndex);
        Owner.Save();
    }

    /// <summary>Brings the pictures of all who are going to speak.</summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) =>
        sceneName.Type != SceneType.MainMenu || GetCurLevelConfig() is not { } story
            ? Promise.Resolved()
            : Promise.All(story.Events.Where(told => told.Type == StoryLevelEventType.Dialog && !dialog.IsDialogFinished(told.Id))
                .Select(told => spriteSetup.PrepareDialogSpriteSetups(told.Id, bundlesLoader)));
}

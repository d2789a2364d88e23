using System.Diagnostics.CodeAnalysis;

namespace Tillory.Core.Controller;

/// <summary>Knows all lessons, and which of them the player has learned.</summary>
public sealed class TutorialController(ISavedGame owner, DefsController defs, BoostersController boosters, UpgradesController upgrades)
    : RecordController<TutorialControllerState>(owner)
{
    public const string TutorialStepTextIdTemplate = "Tutorials.{0}.Step_{1}";
    public const string TutorialStepVariableTextIdTemplate = "Tutorials.{0}.Step_{1}_{2}";
    public const string BundleName = "tutorials_common";

    private readonly OrderedDictionary<string, TutorialDesc> _tutorialCache = [];

    public override string Name => "tutorials";

    /// <summary>Something that was learned is to be learned again.</summary>
    public EventBus OnTutorialReset { get; } = new();

    /// <summary>Lessons that are given only once and were begun. All but the town's count as learned from the next start of the game on.</summary>
    public IReadOnlyList<string> UnfinishedTutorials => Saved.UnfinishedTutorials;

    public override void PostLoad()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (string name in Saved.UnfinishedTutorials.ToArray())
        {
            // The town waits for what its lessons build. They look themselves whether it is there.
            if (ManuallyStartedTutorialNames.TownTutorialNames.Contains(name)) RemoveUnfinishedTutorial(name);
            else if (!IsTutorialFinished(name)) FinishTutorial(name);
        }
    }

    public bool IsTutorialFinished(string name) => Saved.IsTutorialFinished(name);

    public void FinishTutorial(string name)
    {
        if (IsTutorialFinished(name))
        {
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "Trying to finish already finished tutorial '{0}'", name);
            return;
        }
        Saved.UnfinishedTutorials.Remove(name);
        Saved.SetTutorialFinished(name, true);
        Owner.Save();
    }

    public void AddUnfinishedTutorial(string name)
    {
        if (Saved.UnfinishedTutorials.Contains(name))
        {
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "TutorialController.AddUnfinishedTutorial: tutorial '{0}' is already set as unfinished", name);
            return;
        }
        Saved.UnfinishedTutorials.Add(name);
        Owner.Save();
    }

    /// <summary>It may begin again, although it comes only once.</summary>
    public void RemoveUnfinishedTutorial(string name)
    {
        if (Saved.UnfinishedTutorials.Remove(name)) Owner.Save();
    }

    /// <summary>The player is to learn this again.</summary>
    public void ResetTutorial(string name)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        Saved.SetTutorialFinished(name, false);
        OnTutorialReset.Fire();
    }

    public bool IsTutorialEnabled(string name) => defs.Tutorials.FirstOrDefault(info => info.TutorialName == name) is { IsEnabled: true };

    /// <summary>The player has not learned it yet, and the game has it.</summary>
    public bool CanStartTutorial(string name)
    {
        if (!defs.GetFeature(FeatureNames.Tutorials) || IsTutorialFinished(name) || Saved.UnfinishedTutorials.Contains(name) || !IsTutorialEnabled(name))
            return false;
        if (HaveTutorialInCache(name)) return true;
        Log.TraceErrorFormat(FarmLogTag.Tutorial,
            "TutorialController.CanStartTutorial: can't start tutorial '{0}' – tutorial description wasn't downloaded", name);
        return false;
    }

    public bool HaveTutorialInCache(string name) => _tutorialCache.ContainsKey(name);

    public TutorialDesc? GetTutorialDescFromCache(string name)
    {
        if (_tutorialCache.TryGetValue(name, out TutorialDesc? tutorial)) return tutorial;
        Log.TraceErrorFormat(FarmLogTag.Tutorial, "TutorialDesc for name '{0}' wasn't downloaded", name);
        return null;
    }

    /// <summary>As it is at the moment of each step.</summary>
    public IEnumerable<TutorialDesc> GetReadyToStartTutorials() => _tutorialCache.Values.Where(tutorial => CanStartTutorial(tutorial.TutorialName));

    /// <summary>Fetches the lessons, once.</summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) =>
        sceneName.Type is SceneType.Farm or SceneType.MainMenu && _tutorialCache.Count == 0
            ? DownloadTutorials(bundlesLoader) : Promise.Resolved();

    /// <summary>The next scene fetches them anew.</summary>
    public void ForgetLessons() => _tutorialCache.Clear();

    public async Promise DownloadTutorials(IBundlesLoader<BundleTag> bundlesLoader)
    {
        string failure = "TutorialController: Download failed " + BundleName;
        try
        {
            IBundleWrapper bundle = await bundlesLoader.DownloadBundle(BundleName);
            failure = $"TutorialController: Loading tutorials from {BundleName} failed";
            foreach (TutorialDesc tutorial in await bundle.LoadAllAssetAsync<TutorialDesc>()) _tutorialCache[tutorial.TutorialName] = tutorial;
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            Log.TraceError(LogTag.Bundles, failure);
            throw;
        }
        EventManager.Fire(new TutorialCacheUpdated());
    }

    /// <summary>Whether the level gives the player a booster with this name.</summary>
    public bool IsBoosterUnlockOnLevel(string boosterType, LevelId levelId) =>
        boosters.GetBoosterInfos().Any(info => info.BoosterType.ConvertToString() == boosterType && info.UnlockLevel?.LevelIndex == levelId.LevelIndex);

    /// <summary>The player has something to learn in this level.</summary>
    public bool HasActiveTutorialsOnLevel(LevelId levelId) =>
        levelId.IsRegular
            && _tutorialCache.Values.Any(tutorial => !IsTutorialFinished(tutorial.TutorialName)
                && IsTutorialEnabled(tutorial.TutorialName) && BelongsTo(tutorial, levelId));

    private bool BelongsTo(TutorialDesc tutorial, LevelId levelId)
    {
        TutorialTrigger trigger = tutorial.Trigger;
        return trigger.Type switch
        {
            TutorialTriggerType.PreRegularLevelStarted or TutorialTriggerType.PreRegularOrEndlessLevelStarted =>
                TryReadLevel(trigger, out LevelId? level) && level.GlobalIndex == levelId.GlobalIndex,
            TutorialTriggerType.UpgradeUnlocked => levelId.FarmName == trigger.FarmName
                && upgrades.GetUpgradeUnlockLevel(trigger.FarmName, trigger.Param) == levelId.LevelIndex,
            TutorialTriggerType.BoosterUnlocked => levelId.FarmName == trigger.FarmName && IsBoosterUnlockOnLevel(trigger.Param, levelId),
            TutorialTriggerType.FoodSpoiled or TutorialTriggerType.WindowAppeared =>
                tutorial.Prerequisites.Exists(needed => needed.Type == TutorialPrerequisiteType.BoosterUnlockLevel
                    && IsBoosterUnlockOnLevel(needed.Param, levelId)),
            _ => false,
        };
    }

    private static bool TryReadLevel(TutorialTrigger trigger, [NotNullWhen(true)] out LevelId? level)
    {
        level = null;
        if (trigger.Param.Length == 0) return false;
        if (trigger.Param.TrySafeParseToInt(out int index)) level = new LevelId(trigger.FarmName, index);
        else Log.TraceErrorFormat(FarmLogTag.Tutorial, "Can't parse level index from tutorial param '{0}'", trigger.Param);
        return level is { IsValid: true };
    }
}

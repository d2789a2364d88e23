namespace Tillory.Core.Controller;

/// <summary>Takes a level and the boosters chosen for it into the kitchen, and its result back out. Nothing of it is saved.</summary>
public sealed class LevelController(ISavedGame owner, BoostersController boosters, ProgressController progress, AdvertisementController advertisement)
    : BaseStateController(owner)
{
    private List<ActiveLevelBooster> _activeLevelBoosters = [];

    public override string Name => "level";

    /// <summary>The level being played.</summary>
    public LevelId? CurLevelId { get; private set; }

    /// <summary>The level that was finished last, since the game was started.</summary>
    public LevelId? PrevLevelId { get; private set; }

    /// <summary>Decides who comes to the level and where they sit. Whatever else happens until its kitchen opens does not change that.</summary>
    public Chance LevelChance { get; private set; } = Chance.Game;

    /// <summary>The player took the booster that was recommended for this level.</summary>
    public bool RecommendedPreLevelBoosterActive { get; set; }

    public IReadOnlyList<ActiveLevelBooster> ActiveLevelBoosters => _activeLevelBoosters;

    public override void Reset()
    {
        ClearLevel();
        PrevLevelId = null;
    }

    /// <summary>To be called before the level's scene is loaded. Takes no booster from the stock yet.</summary>
    public void StartLevel(LevelId levelId, IEnumerable<ActiveLevelBooster> chosenBoosters, bool recommendedPreLevelBoosterActive)
    {
        CurLevelId = levelId;
        LevelChance = Chance.Game.Fork();
        RecommendedPreLevelBoosterActive = recommendedPreLevelBoosterActive;
        _activeLevelBoosters = [.. chosenBoosters.Where(Accept)];
    }

    public void FinishLevel(bool win, int score)
    {
        progress.FinishLevel(CurLevelId, score, win);
        PrevLevelId = CurLevelId;
        ClearLevel();
    }

    /// <summary>Whoever comes home cooks nowhere, also when the kitchen could not be opened.</summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        if (sceneName.Type == SceneType.MainMenu) ClearLevel();
        return Promise.Resolved();
    }

    public bool IsBoosterActive(BoosterType type) => _activeLevelBoosters.Exists(booster => booster.BoosterType == type);

    private void ClearLevel()
    {
        CurLevelId = null;
        RecommendedPreLevelBoosterActive = false;
        _activeLevelBoosters = [];
    }

    private bool Accept(ActiveLevelBooster booster)
    {
        BoosterType type = booster.BoosterType;
        switch (booster.ContextType)
        {
            case LevelBoosterContextType.Regular when !boosters.HasBooster(type):
                Log.TraceErrorFormat(FarmLogTag.State, "Can't use booster '{0}' to start level {1}", type.ConvertToString(), CurLevelId);
                return false;
            case LevelBoosterContextType.Ad when advertisement.AdBoosterType == type && advertisement is { IsAdBoosterReceived: true, IsAdBoosterUsed: false }:
                advertisement.OnAdBoosterUsed();
                return true;
            case LevelBoosterContextType.Ad:
                Log.TraceErrorFormat(FarmLogTag.Gameplay, "Ad booster '{0}' is used when not eligible", type.ConvertToString());
                return true;
            case LevelBoosterContextType.Unlimited when !boosters.IsUnlimitedBoosterActive(type):
                Log.TraceErrorFormat(FarmLogTag.Gameplay, "Unlimited booster '{0}' is used when not eligible", type.ConvertToString());
                return true;
            default:
                return booster.ContextType != LevelBoosterContextType.Unknown;
        }
    }
}

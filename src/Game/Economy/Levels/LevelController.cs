namespace Tillory.Core.Controller;

/// <summary>Takes a level and the boosters chosen for it into the kitchen, and its result back out. Nothing of it is saved.</summary>
public sealed class LevelController(GameState owner, BoostersController boosters, ProgressController progress, AdvertisementController advertisement)
    : BaseStateController(owner)
{
    private List<ActiveLevelBooster> _activeLevelBoosters = [];

    /// <summary>Where a booster of the current level comes from.</summary>
    public enum LevelBoosterContextType
    {
        Unknown = 0,

        /// <summary>The player's own.</summary>
        Regular = 1,

        /// <summary>A tutorial wants it.</summary>
        Tutorial = 2,

        /// <summary>For an ad watched before the level.</summary>
        Ad = 3,

        /// <summary>The player may use it without end.</summary>
        Unlimited = 4,
    }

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

    /// <summary>A booster in force in the current level.</summary>
    public sealed record ActiveLevelBooster
    {
        public ActiveLevelBooster(LevelBoosterContextType contextType, BoosterType boosterType)
        {
            ContextType = contextType;
            BoosterType = boosterType;
            if (contextType != LevelBoosterContextType.Unknown && boosterType != BoosterType.Unknown) return;
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Invalid ActiveLevelBooster: booster type '{0}', context type '{1}'",
                boosterType.ConvertToString(), contextType.ConvertToString());
        }

        public LevelBoosterContextType ContextType { get; }

        public BoosterType BoosterType { get; }
    }
}

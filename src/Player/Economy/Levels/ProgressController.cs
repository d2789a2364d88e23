using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>How far the player has come: through the levels of the farms, and from then on through endless ones.</summary>
public sealed class ProgressController : RecordController<ProgressControllerState>
{
    private readonly RegularProgressControllerImpl _regular;

    public ProgressController(ISavedGame owner, IConfigsLoader configs, FarmController farm) : base(owner)
    {
        _regular = new RegularProgressControllerImpl(owner, farm);
        EndlessProgressControllerImpl = new EndlessProgressControllerImpl(owner, _regular, configs, farm);
    }

    public override string Name => "progress";

    /// <summary>The player has won the last level of the last farm.</summary>
    public EventBus OnEndlessStarted { get; } = new();

    public EventBus<LevelId> OnNextLevelChanged { get; } = new();

    public EndlessProgressControllerImpl EndlessProgressControllerImpl { get; }

    /// <summary>What the player plays next. Null when everything is won and there are no endless levels.</summary>
    public LevelId? NextLevelId => IsLastRegularLevelWon ? EndlessProgressControllerImpl.NextLevelId : NextRegularLevelId;

    /// <inheritdoc cref="RegularProgressControllerImpl.NextLevelId"/>
    public LevelId NextRegularLevelId => _regular.NextLevelId;

    /// <summary>Where a play button leads. When everything is won and there are no endless levels, that is the last one again.</summary>
    public LevelId LevelToPlay => NextLevelId ?? NextRegularLevelId;

    public bool IsLastRegularLevelWon => _regular.IsLastLevelWon;

    public long TotalLevelTries => _regular.TotalLevelTries + EndlessProgressControllerImpl.TotalLevelTries;

    public int EndlessTotalFarmIndex => EndlessProgressControllerImpl.TotalFarmIndex;
    public int EndlessLevelIndex => EndlessProgressControllerImpl.LevelIndex;
    public int EndlessLevelBlockIndex => EndlessProgressControllerImpl.LevelBlockIndex;
    public int EndlessTotalLevelIndex => EndlessProgressControllerImpl.TotalLevelIndex;

    public override void Reset()
    {
        base.Reset();
        UseSaved();
    }

    public override void Load(XmlNode node)
    {
        base.Load(node);
        UseSaved();
    }

    public override void PostLoad()
    {
        _regular.PostLoad();
        EndlessProgressControllerImpl.PostLoad();
    }

    public override void TryRefreshConfig()
    {
        _regular.TryRefreshConfigs();
        EndlessProgressControllerImpl.TryRefreshConfigs();
    }

    /// <summary>How often the level was begun. -1 for levels of events.</summary>
    public int GetLevelTries(LevelId levelId) => levelId.Type switch
    {
        LevelIdType.Regular => _regular.GetLevelTries(levelId),
        LevelIdType.Endless => EndlessProgressControllerImpl.GetLevelTries(levelId),
        _ => -1,
    };

    /// <summary>Counts a try.</summary>
    public void StartLevel(LevelId levelId)
    {
        if (levelId.IsRegular) _regular.StartLevel(levelId);
        if (levelId.IsEndless) EndlessProgressControllerImpl.StartLevel(levelId);
    }

    /// <summary>Records a result. A won level brings the next one.</summary>
    public void FinishLevel(LevelId? levelId, int score, bool won)
    {
        if (levelId == null)
        {
            Log.TraceException(new InvalidOperationException($"NRE when trying to finish level '{levelId}', score '{score}', won '{won}'"));
            return;
        }
        LevelId? previous = NextLevelId;
        if (levelId.IsRegular) FinishRegularLevel(levelId, score, won);
        if (levelId.IsEndless) EndlessProgressControllerImpl.FinishLevel(levelId, won);
        if (NextLevelId is { } next && next != previous) OnNextLevelChanged.Fire(next);
    }

    public LevelInfo? GetNextEndlessLevelInfo()
    {
        if (IsLastRegularLevelWon) return EndlessProgressControllerImpl.NextLevelInfo;
        Log.TraceError(FarmLogTag.State, "GetNextEndlessLevelInfo: endless isn't active");
        return null;
    }

    private void UseSaved()
    {
        _regular.Use(Saved.Regular);
        EndlessProgressControllerImpl.Use(Saved.Endless);
    }

    private void FinishRegularLevel(LevelId levelId, int score, bool won)
    {
        bool wasOver = IsLastRegularLevelWon;
        if (wasOver) Log.TraceErrorFormat(FarmLogTag.State, "Regular level '{0}' won when regular gameplay is already finished", levelId);
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        _regular.FinishLevel(levelId, score, won);
        if (wasOver || !IsLastRegularLevelWon) return;
        EndlessProgressControllerImpl.OnLastRegularLevelWon();
        OnEndlessStarted.Fire();
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets the cat drop in once or twice a level, if it comes at all. The first time it wants something.</summary>
public sealed class FarmCatManager : BaseFarmComponent, IUpdate
{
    private readonly CustomTimer _timer = new(0);

    /// <summary>How long after the one before each visit begins, in seconds.</summary>
    private readonly Queue<float> _waits = [];

    private Level _level = null!;
    private bool _hasBeenHere;

    public required FarmCat FarmCat { get; init; }

    /// <summary>Some with a stop and some without.</summary>
    [NotNullOrEmptyCollection] public List<FarmCatPath> Paths { get; init; } = [];

    void IUpdate.Update()
    {
        if (_waits.Count == 0 || !_level.FarmManager.IsLevelActive) return;
        if (!_timer.Tick(RunningLesson.IsLevelTimerPaused ? 0 : _level.PauseManager.CurDeltaTime)) return;
        _waits.Dequeue();
        if (_waits.TryPeek(out float wait)) _timer.Reset(wait);
        TrySpawnCat();
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        bool hasCat = FarmCat.Node.Active = GameState.Instance.FarmCatController.NextLevelHasCat;
        if (!hasCat) return;
        FarmCat.Init(level);
        PlanVisits(GetLevelLength(level.CurLevelInfoProvider.LevelParameters));
    }

    /// <summary>In seconds. A level that ends with its customers counts until the last one comes.</summary>
    private static float GetLevelLength(LevelParameters level) =>
        level.LevelType == LevelType.Time ? level.LevelTime.Sec : level.VisitorFirstSpawn.Sec + level.VisitorSpawn.Sec * (level.LevelVisitors - 1);

    private void PlanVisits(float levelLength)
    {
        if (_level.Chance.Next(2) == 0) _waits.Enqueue(levelLength * _level.Chance.Between(.2f, .6f));
        else
        {
            float first = levelLength * _level.Chance.Between(.15f, .35f);
            _waits.Enqueue(first);
            _waits.Enqueue(levelLength * _level.Chance.Between(.55f, .75f) - first);
        }
        _timer.Reset(_waits.Peek());
    }

    /// <summary>A visit that is due while the cat is still here is left out.</summary>
    private void TrySpawnCat()
    {
        List<FarmCatPath> paths = Paths.FindAll(path => (path.WaitStop == null) == _hasBeenHere);
        if (paths.Count > 0 && FarmCat.TrySpawn(paths[_level.Chance.Next(paths.Count)])) _hasBeenHere = true;
    }
}

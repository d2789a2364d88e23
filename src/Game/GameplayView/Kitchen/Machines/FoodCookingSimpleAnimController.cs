namespace Tillory.Behaviour.Gameplay;

/// <summary>Plays small movements at certain moments of a machine's work: the pan shakes, what is done hops.</summary>
public sealed class FoodCookingSimpleAnimController : BaseFoodCookingView, IUpdate
{
    private readonly List<ActiveAnim> _active = [];
    private FarmPauseManager _pauseManager = null!;
    private ICurLevelInfoProvider _level = null!;

    public List<StageEntry> Stages { get; init; } = [];

    public override void CheckDescription()
    {
        if (Stages.Exists(static entry => entry is { FinisherAnim: true, StartOffset: 0 }))
            Log.TraceError(FarmLogTag.Behaviour, this, "FoodCookingSimpleAnimController: finisher anim must have start offset");
    }

    public override void OnCookingProgressChanged(float progress)
    {
        foreach (ActiveAnim anim in _active) anim.Follow(FoodCooking);
    }

    void IUpdate.Update()
    {
        foreach (ActiveAnim anim in _active) anim.Entry.Anim.UpdateAnim(_pauseManager.CurDeltaTime);
    }

    protected override void InitSpecific(Level level)
    {
        _pauseManager = level.PauseManager;
        _level = level.CurLevelInfoProvider;
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        foreach (ActiveAnim anim in _active) anim.Entry.Anim.StopAnim(anim.Entry.ResetOnSetNew);
        _active.Clear();
        foreach (StageEntry entry in Stages)
        {
            if (entry.CookingStage != stage || !entry.CheckLevels.TrueForAll(food => _level.GetCurFoodLevel(food.FoodName) == food.Level)
                || !entry.Conditions.TrueForAll(static condition => condition.Check()))
            {
                continue;
            }
            if (entry.ResetOnSetThis) entry.Anim.ResetAnim();
            _active.Add(new ActiveAnim(entry));
        }
    }

    public sealed class StageEntry
    {
        public required BaseSimpleAnim Anim { get; init; }
        public required CookingStage CookingStage { get; init; }

        /// <summary>When it begins, counted from the beginning of the stage; from its end for a <see cref="FinisherAnim"/>.</summary>
        public float StartOffset { get; init; }

        /// <summary>So long before the end of the stage it stops; 0 for not at all.</summary>
        public float FinishOffset { get; init; }

        public bool FinisherAnim { get; init; }

        /// <summary>The offsets are shares of the stage, not seconds.</summary>
        public bool RelativeOffsets { get; init; }

        public bool ResetOnSetThis { get; init; }

        /// <summary>At the end of the stage everything looks as it did before.</summary>
        public bool ResetOnSetNew { get; init; }

        /// <summary>Only while all these foods have these levels.</summary>
        public List<FoodLevelPair> CheckLevels { get; init; } = [];

        public List<BaseFoodCookingSimpleAnimControllerCondition> Conditions { get; init; } = [];
    }

    private sealed class ActiveAnim
    {
        private bool _isStarted, _isFinished;

        public ActiveAnim(StageEntry entry)
        {
            Entry = entry;
            _isFinished = entry.FinishOffset == 0;
            if (!entry.FinisherAnim && entry.StartOffset == 0) Start();
        }

        public StageEntry Entry { get; }

        public void Follow(FoodCooking cooking)
        {
            float unit = Entry.RelativeOffsets ? cooking.Interval : 1;
            if (!_isStarted)
            {
                if (Entry.FinisherAnim ? cooking.TimeLeft <= Entry.StartOffset * unit : cooking.TimePassed >= Entry.StartOffset * unit) Start();
            }
            else if (!_isFinished && cooking.TimeLeft <= Entry.FinishOffset * unit)
            {
                _isFinished = true;
                Entry.Anim.StopAnim();
            }
        }

        private void Start()
        {
            _isStarted = true;
            Entry.Anim.PlayAnim();
        }
    }
}

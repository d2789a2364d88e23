namespace Tillory.Behaviour.Gameplay;

/// <summary>The figure of a machine, which works, waits and burns with it. Each kind of machine says what that looks like.</summary>
public abstract class BaseCookingSkeletonAnim : BaseFoodCookingView
{
    private LevelPace _pace = null!;
    private CookingSkeletonAnimDesc? _current;
    private bool _isAccelerated, _hasNoBurnLimit, _isFinisherStarted, _isWaiting;
    private float _finisherDuration;
    private int _mainIndex;
    private float? _acceleration;

    public required FigureView Animation { get; init; }

    /// <summary>Hidden while the machine has nothing to show.</summary>
    public Node? Root { get; init; }

    /// <summary>Shown instead of <see cref="Root"/>.</summary>
    public Node? DisabledRoot { get; init; }

    /// <summary>What the figure does while nothing is in the machine.</summary>
    public BaseCookingSkeletonAnimFallbackAnim? Fallback { get; init; }

    /// <summary>The first that fits takes the place of <see cref="Fallback"/>.</summary>
    public List<BaseCookingSkeletonAnimDependentFallbackAnim> DependentFallbacks { get; init; } = [];

    /// <summary>One stage melts into the next. Otherwise each begins as the figure was drawn.</summary>
    public bool SkipSkeletonReinit { get; init; } = true;

    /// <summary>Another skin does not melt out of the one before.</summary>
    public bool ReinitOnSkinChange { get; init; }

    /// <summary>A level begins in the middle of the idling.</summary>
    public bool SkipIdleInTransitionOnStart { get; init; }

    public bool SkipPerishedInTransitionOnNoBurnLimitLoss { get; init; }

    /// <summary>Several of a kind do not move in step.</summary>
    public bool RandomizeOnInit { get; init; }

    protected BaseCurLevelInfoProvider LevelInfoProvider { get; private set; } = null!;

    /// <summary>All that the figure may ever do.</summary>
    protected abstract IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs { get; }

    private CookingStage Stage => FoodCooking.CurCookingStage;

    public override void CheckDescription()
    {
        IEnumerable<CookingSkeletonAnimDesc> idle = DependentFallbacks.Append(Fallback)
            .Select(static fallback => fallback?.IdleAnim).OfType<CookingSkeletonAnimDesc>();
        foreach (CookingSkeletonAnimDesc desc in idle.Concat(FoodAnimDescs)) CheckDescription(desc);
    }

    public override void OnCookingProgressChanged(float progress)
    {
        if (_isFinisherStarted || _current is not { FinisherAnimationName.Length: > 0 } || FoodCooking.TimeLeft > _finisherDuration) return;
        _isFinisherStarted = true;
        Play(_current.FinisherAnimationName);
        _current.FinisherStartAction?.Action();
    }

    protected override void InitSpecific(Level level)
    {
        LevelInfoProvider = level.CurLevelInfoProvider;
        _hasNoBurnLimit = LevelInfoProvider.LevelLimits.Contains(LevelLimitType.NoBurn);
        _pace = level.Pace;
        _isAccelerated = LevelInfoProvider.IsCookingInstant;
        Listen(level.FarmManager.OnPreLevelLost, () => Animation.Player.TimeScale = 0);
        Listen(level.FarmManager.OnLoseBoosterUsed, _ => UpdateSpeed());
        Listen(FoodCooking.OnTimerReset, PlayMain);
        Listen(level.Pace.OnChanged, UpdateSpeed);
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        bool skipsIn = stage == CookingStage.Idle && isInit && SkipIdleInTransitionOnStart
            || stage == CookingStage.Perished && _hasNoBurnLimit && SkipPerishedInTransitionOnNoBurnLimitLoss;
        GoTo(FindNextAnimDesc(stage, FoodCooking.CurFoodName), skipsIn);
        if (isInit && RandomizeOnInit && Animation.Player.Current is { } entry) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    /// <summary>What the figure does in a stage, or nothing.</summary>
    protected abstract CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName);

    /// <summary>What it does while nothing is in the machine.</summary>
    protected CookingSkeletonAnimDesc? GetFallbackAnim()
    {
        foreach (BaseCookingSkeletonAnimDependentFallbackAnim fallback in DependentFallbacks)
            if (HaveLevels(fallback.FoodLevelPairs, fallback.UseQualityLevels)) return fallback.IdleAnim;
        return Fallback?.IdleAnim;
    }

    /// <summary>Whether all these foods have these levels now.</summary>
    protected bool HaveLevels(List<FoodLevelPair> foods, bool useQualityLevels)
    {
        foreach (FoodLevelPair food in foods)
        {
            int level = useQualityLevels ? LevelInfoProvider.GetFoodQualityLevel(food.FoodName) : LevelInfoProvider.GetCurFoodLevel(food.FoodName);
            if (level != food.Level) return false;
        }
        return true;
    }

    /// <summary>The figure gets ready for something else. Whoever calls this lets it begin.</summary>
    protected void ChangeCurStageAnim(CookingSkeletonAnimDesc next)
    {
        FigurePlayer player = Animation.Player;
        if (_current is { ForceCompleteOnChange: true } && player.Current is { IsComplete: false } last) last.Time = last.Duration;
        _current = next;
        Show(true);
        if (next.AnimationAsset != null) Animation.Figure = next.AnimationAsset;
        if (!SkipSkeletonReinit || ReinitOnSkinChange && next.Skin != null && next.Skin != player.Skin) player.Clear();
        if (next.Skin != null) player.Skin = next.Skin;
        _finisherDuration = player.SecondsOf(next.FinisherAnimationName);
        if (_isAccelerated && Stage == CookingStage.Cooking) _finisherDuration /= GetAcceleration();
    }

    /// <summary>The way out of what it did, then the way into what it does now.</summary>
    private void GoTo(CookingSkeletonAnimDesc? next, bool skipsIn) => PlayTransition(_current?.OutTransitionAnimationName, () =>
    {
        if (next == null)
        {
            _current = null;
            Show(false);
            return;
        }
        ChangeCurStageAnim(next);
        if (!skipsIn) next.InTransitionStartAction?.Action();
        PlayTransition(skipsIn ? "" : next.InTransitionAnimationName, PlayMain);
    });

    /// <summary>What comes next waits for the end, unless something else comes between.</summary>
    private void PlayTransition(string? animation, Action then)
    {
        if (string.IsNullOrEmpty(animation)) then();
        else Play(animation).Completed += then;
    }

    private FigureEntry Play(string animation, bool loop = false)
    {
        Show(true);
        _isWaiting = false;
        Animation.Player.TimeScale = SpeedOf(animation);
        return Animation.Player.Play(animation, loop);
    }

    private void Show(bool isShown)
    {
        if (Root != null) Root.Active = isShown;
        if (DisabledRoot != null) DisabledRoot.Active = !isShown;
    }

    private void PlayMain()
    {
        if (_current is not { } desc) return;
        _isFinisherStarted = desc.FinisherAnimationName.Length == 0;
        if (desc.MainAnimationNames is [var only])
        {
            Play(only, loop: !desc.IgnoreMainLoop);
            desc.MainAnimationsStartAction?.Action();
        }
        else if (desc.MainAnimationNames.Count > 0)
        {
            _mainIndex = -1;
            PlayNextMain();
        }
        else if (_isFinisherStarted || FoodCooking.TimeLeft > _finisherDuration) Wait(desc);
        else OnCookingProgressChanged(FoodCooking.CurCookingProgress);
    }

    /// <summary>Nothing goes on until the end of the stage: the figure stands at the beginning of that, or is away.</summary>
    private void Wait(CookingSkeletonAnimDesc desc)
    {
        if (desc.DisableOnMain)
        {
            Show(false);
            return;
        }
        if (!_isFinisherStarted) Play(desc.FinisherAnimationName);
        _isWaiting = true;
        UpdateSpeed();
    }

    private void PlayNextMain()
    {
        List<string> names = _current!.MainAnimationNames;
        _mainIndex = (_mainIndex + 1) % names.Count;
        Play(names[_mainIndex]).Completed += PlayNextMain;
    }

    private void UpdateSpeed() => Animation.Player.TimeScale = _isWaiting ? 0 : SpeedOf(Animation.Player.Current?.Name ?? "");

    private float SpeedOf(string animation)
    {
        bool isCooking = Stage == CookingStage.Cooking, isStretched = animation.Length > 0 && animation == _current?.AnimationToScale && FoodCooking.IsWorking;
        float speed = isCooking && _isAccelerated ? GetAcceleration() : isStretched ? StretchOf(animation) : 1;
        return isCooking ? speed * _pace.Now.Cooking : speed;
    }

    /// <summary>How fast an animation goes that fills what the others leave of the stage.</summary>
    private float StretchOf(string animation)
    {
        float time = (Stage == CookingStage.Cooking ? FoodCooking.UpgradeMachine.CookingTime : FoodCooking.UpgradeMachine.OvercookTime).Sec;
        float length = Animation.Player.SecondsOf(animation), others = GetLength() - length;
        if (time > others) return length / (time - others);
        string fault = time == 0 ? "Time for stage {0} = 0, but animation {3} is using for scale"
            : time == others ? "Machine time for stage {0} = {1} and length of other animations = {2}, division by zero is possible"
            : "Machine time for stage {0} = {1}, which is less than the length of other animations {2}";
        Log.TraceErrorFormat(FarmLogTag.Gameplay, this, fault, Stage.ConvertToString(), time, others, animation);
        return 1;
    }

    /// <summary>All animations together take as long as a machine that a booster hurries. Counted once.</summary>
    private float GetAcceleration()
    {
        if (_acceleration == null && GetLength() is > 0 and var length && LevelInfoProvider.InstantCookingMachineTime.Sec is > 0 and var time)
            _acceleration = length / time;
        return _acceleration ?? 1;
    }

    /// <summary>Seconds of all animations of this stage.</summary>
    private float GetLength() => _current?.AnimationNames.Distinct().Sum(Animation.Player.SecondsOf) ?? 0;

    private void CheckDescription(CookingSkeletonAnimDesc desc)
    {
        if (desc is { DisableOnMain: true, MainAnimationNames.Count: > 0 })
            Log.TraceError(FarmLogTag.Behaviour, this, "CookingSkeletonAnimDesc: Can't have DisableOnMain and MainAnimationNames at the same time");
        if (desc is { MainAnimationsStartAction: not null, MainAnimationNames.Count: 0 })
            Log.TraceError(FarmLogTag.Behaviour, this, "CookingSkeletonAnimDesc: MainAnimationsStartAction can't be used without MainAnimationNames");
        if (desc is { FinisherStartAction: not null, FinisherAnimationName: "" })
            Log.TraceError(FarmLogTag.Behaviour, this, "CookingSkeletonAnimDesc: FinisherStartAction can't be used without FinisherAnimationName");
        if ((desc.AnimationAsset ?? Animation.Figure) is not { } figure) return;
        foreach (string name in desc.AnimationNames.Append(desc.AnimationToScale).Where(name => name.Length > 0 && figure.FindAnimation(name) == null))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "the figure {0} has no animation \"{1}\"", figure.Address, name);
    }
}

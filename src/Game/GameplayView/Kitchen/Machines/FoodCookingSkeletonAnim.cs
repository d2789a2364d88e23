/*
 * Picks the first fitting description when the stage changes, or when something is put at or taken
 * from a place the descriptions ask about, and leads the figure there: way out, way in, main
 * animations, then a finisher timed to end with the stage. The transitions are chained on the end
 * of the animation before, so _next names the target at once while _current follows only after the
 * way out. Play starts each animation and sets the player's speed through SpeedOf, where booster,
 * stretching and pace meet; UpdateSpeed works it out again when one of them changes midway.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// The figure of a machine, which works, waits and burns with it. What it does depends on the
/// food, on how good that is, and on what lies at the machine's places.
/// </summary>
public sealed class FoodCookingSkeletonAnim : BaseFoodCookingView
{
    private BaseCurLevelInfoProvider _level = null!;
    private LevelPace _pace = null!;
    /// <summary>
    /// During a way out the two differ: _current is still what is being left, and speeds and
    /// lengths are taken from it.
    /// </summary>
    private CookingSkeletonAnimDesc? _current, _next;
    private bool _isAccelerated, _hasNoBurnLimit, _isFinisherStarted, _isWaiting;
    private float _finisherDuration;
    private int _mainIndex;
    private float? _acceleration;

    public required FigureView Animation { get; init; }

    /// <summary>Hidden while the machine has nothing to show.</summary>
    public Node? Root { get; init; }

    /// <summary>The first that fits counts.</summary>
    public List<FoodAnim> FoodAnims { get; init; } = [];

    /// <summary>A level begins in the middle of the idling.</summary>
    public bool SkipIdleInTransitionOnStart { get; init; }

    public bool SkipPerishedInTransitionOnNoBurnLimitLoss { get; init; }

    /// <summary>Several of a kind do not move in step.</summary>
    public bool RandomizeOnInit { get; init; }

    private CookingStage Stage => FoodCooking.CurCookingStage;

    public override void CheckDescription()
    {
        foreach (CookingSkeletonAnimDesc desc in FoodAnims.SelectMany(static anim => anim.All))
        {
            if (desc is { DisableOnMain: true, MainAnimationNames.Count: > 0 })
                Log.TraceError(FarmLogTag.Behaviour, this, "CookingSkeletonAnimDesc: Can't have DisableOnMain and MainAnimationNames at the same time");
            // Without any figure there is nothing to look names up in, so the description is
            // passed over.
            if ((desc.AnimationAsset ?? Animation.Figure) is not { } figure) continue;
            foreach (string name in desc.AnimationNames.Append(desc.AnimationToScale).Where(name => name.Length > 0 && figure.FindAnimation(name) == null))
                Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "the figure {0} has no animation \"{1}\"", figure.Address, name);
        }
    }

    public override void OnCookingProgressChanged(float progress)
    {
        // Starts the finisher once the time left has shrunk to its length: one of 2 seconds begins
        // at the first progress call with 2 seconds or less to go.
        if (_isFinisherStarted || _current is not { FinisherAnimationName.Length: > 0 } || FoodCooking.TimeLeft > _finisherDuration) return;
        _isFinisherStarted = true;
        Play(_current.FinisherAnimationName);
    }

    protected override void InitSpecific(Level level)
    {
        _level = level.CurLevelInfoProvider;
        _hasNoBurnLimit = _level.LevelLimits.Contains(LevelLimitType.NoBurn);
        _pace = level.Pace;
        _isAccelerated = _level.IsCookingInstant;
        // The figure freezes when the level is about to be lost; using the booster works out the
        // speed again and so sets it going.
        Listen(level.FarmManager.OnPreLevelLost, () => Animation.Player.TimeScale = 0);
        Listen(level.FarmManager.OnLoseBoosterUsed, _ => UpdateSpeed());
        Listen(FoodCooking.OnTimerReset, PlayMain);
        Listen(level.Pace.OnChanged, UpdateSpeed);
        // Several descriptions may ask about the same place; Distinct keeps it from being listened
        // to twice.
        foreach (FoodPlace place in FoodAnims.SelectMany(static anim => anim.FullPlaces).Distinct())
        {
            Listen(place.OnDishPlaced, _ => OnPlaceChanged());
            Listen(place.OnPlaceFreed, OnPlaceChanged);
        }
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        bool skipsIn = stage == CookingStage.Idle && isInit && SkipIdleInTransitionOnStart
            || stage == CookingStage.Perished && _hasNoBurnLimit && SkipPerishedInTransitionOnNoBurnLimitLoss;
        GoTo(FindAnim(), skipsIn);
        if (isInit && RandomizeOnInit && Animation.Player.Current is { } entry) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    private CookingSkeletonAnimDesc? FindAnim()
    {
        // A description that fits but has nothing for this stage gives null too, so the search
        // goes on to the next.
        foreach (FoodAnim anim in FoodAnims)
            if (anim.Find(Stage, FoodCooking.CurFoodName, _level) is { } found) return found;
        return null;
    }

    private void OnPlaceChanged()
    {
        // Compares with the target, not with _current, so a change that leads to the same
        // description does not start a running way out again.
        if (FindAnim() is var next && next != _next) GoTo(next, skipsIn: false);
    }

    /// <summary>The way out of what it did, then the way into what it does now.</summary>
    private void GoTo(CookingSkeletonAnimDesc? next, bool skipsIn)
    {
        _next = next;
        PlayTransition(_current?.OutTransitionAnimationName, () =>
        {
            _current = next;
            Show(next != null);
            if (next == null) return;
            // Figure and skin come before SecondsOf, so that the finisher is measured on the
            // figure that will play it.
            if (next.AnimationAsset != null) Animation.Figure = next.AnimationAsset;
            if (next.Skin != null) Animation.Player.Skin = next.Skin;
            _finisherDuration = Animation.Player.SecondsOf(next.FinisherAnimationName);
            // A hurried finisher takes less time and must begin later: 2 seconds at fourfold speed
            // need only the last 0.5.
            if (_isAccelerated && Stage == CookingStage.Cooking) _finisherDuration /= GetAcceleration();
            PlayTransition(skipsIn ? "" : next.InTransitionAnimationName, PlayMain);
        });
    }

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
        // The speed belongs to the player, not to the animation, so it is set anew for each one.
        // _isWaiting is cleared first, or a later UpdateSpeed would stop the figure again.
        Animation.Player.TimeScale = SpeedOf(animation);
        return Animation.Player.Play(animation, loop);
    }

    private void Show(bool isShown)
    {
        if (Root != null) Root.Active = isShown;
    }

    private void PlayMain()
    {
        if (_current is not { } desc) return;
        // No finisher counts as one already started, which keeps OnCookingProgressChanged from
        // playing an empty name.
        _isFinisherStarted = desc.FinisherAnimationName.Length == 0;
        if (desc.MainAnimationNames is [var only])
        {
            Play(only, loop: !desc.IgnoreMainLoop);
        }
        else if (desc.MainAnimationNames.Count > 0)
        {
            _mainIndex = -1;
            // The index starts at -1 because PlayNextMain steps on before it plays, so the first
            // name is number 0.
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
        // Play clears _isWaiting, so the flag is set after it and UpdateSpeed then holds the first
        // frame. _isFinisherStarted stays false, and the finisher is played from its beginning
        // when its time comes.
        if (!_isFinisherStarted) Play(desc.FinisherAnimationName);
        _isWaiting = true;
        UpdateSpeed();
    }

    private void PlayNextMain()
    {
        List<string> names = _current!.MainAnimationNames;
        // Three names go 0, 1, 2, 0: each is played once, and its end starts the next.
        _mainIndex = (_mainIndex + 1) % names.Count;
        Play(names[_mainIndex]).Completed += PlayNextMain;
    }

    private void UpdateSpeed() => Animation.Player.TimeScale = _isWaiting ? 0 : SpeedOf(Animation.Player.Current?.Name ?? "");

    private float SpeedOf(string animation)
    {
        bool isCooking = Stage == CookingStage.Cooking, isStretched = animation.Length > 0 && animation == _current?.AnimationToScale && FoodCooking.IsWorking;
        // The booster goes before stretching, and only while cooking; the pace of the level is
        // multiplied on top, again only for cooking.
        float speed = isCooking && _isAccelerated ? GetAcceleration() : isStretched ? StretchOf(animation) : 1;
        return isCooking ? speed * _pace.Now.Cooking : speed;
    }

    /// <summary>How fast an animation goes that fills what the others leave of the stage.</summary>
    private float StretchOf(string animation)
    {
        float time = (Stage == CookingStage.Cooking ? FoodCooking.UpgradeMachine.CookingTime : FoodCooking.UpgradeMachine.OvercookTime).Sec;
        float length = Animation.Player.SecondsOf(animation), others = GetLength() - length;
        // With 10 seconds for the stage, 3 for the others and 14 for this one, it must run at 14 /
        // (10 - 3) = 2. When the others leave no time, it keeps its own speed.
        if (time > others) return length / (time - others);
        Log.TraceErrorFormat(
            FarmLogTag.Gameplay, this, "Machine time for stage {0} = {1}, which is less than the length of other animations {2}",
            Stage.ConvertToString(), time, others);
        return 1;
    }

    /// <summary>All animations together take as long as a machine that a booster hurries. Counted once.</summary>
    private float GetAcceleration()
    {
        // Animations of 6 seconds and a machine time of 2 give 3. If either is 0, nothing is
        // stored and the speed stays 1.
        if (_acceleration == null && GetLength() is > 0 and var length && _level.InstantCookingMachineTime.Sec is > 0 and var time)
            _acceleration = length / time;
        return _acceleration ?? 1;
    }

    /// <summary>Seconds of all animations of this stage.</summary>
    private float GetLength() => _current?.AnimationNames.Distinct().Sum(Animation.Player.SecondsOf) ?? 0;
}

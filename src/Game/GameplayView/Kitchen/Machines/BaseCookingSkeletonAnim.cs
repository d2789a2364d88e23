/*
 * Turns the cooking stage of a machine into animations of its figure. A stage change asks
 * FindNextAnimDesc for a description, plays the old one's out transition, makes the new one
 * Current, then plays its in transition and its main part. Progress ticks start the finisher once
 * the time left is no longer than it lasts. Play takes its speed from SpeedOf, which weighs the
 * shield, a tutorial and AnimationToScale. The steps are chained through Completed callbacks,
 * while Current, _isFinisherStarted and _finisherDuration carry the state between them.
 */
using QN.Utils;
using QN.Utils.Logger;
using Tillory.Context;
using Tillory.Engine;
using Tillory.Events;
using Tillory.Starter;
using Tillory.Tutorial;

namespace Tillory.Behaviour.Gameplay;

/// <summary>The figure of a machine, which works, waits and burns with it. What it does at each stage is up to the kinds of this.</summary>
public abstract class BaseCookingSkeletonAnim : BaseFoodCookingView
{
    /// <summary>
    /// _isFinisherStarted is also true for a description without a finisher, so that progress ticks
    /// have nothing left to start.
    /// </summary>
    private bool _isAccelerated, _hasNoBurnLimit, _isFinisherStarted;
    private float _finisherDuration;
    private int _mainIndex;
    /// <summary>
    /// Null until a ratio could be counted. A length or time of zero gives 1 and is not kept, so
    /// the next call tries again.
    /// </summary>
    private float? _accelerated;

    public required FigureView Animation { get; init; }

    /// <summary>Hidden while the machine has nothing to show.</summary>
    public Node? Root { get; init; }

    /// <summary>Shown while <see cref="Root"/> is hidden.</summary>
    public Node? DisabledRoot { get; init; }

    /// <summary>A level begins in the middle of the idling.</summary>
    public bool SkipIdleInTransitionOnStart { get; init; }

    public bool SkipPerishedInTransitionOnNoBurnLimitLoss { get; init; }

    /// <summary>Several of a kind do not move in step.</summary>
    public bool RandomizeOnInit { get; init; }

    protected BaseCurLevelInfoProvider Level { get; private set; } = null!;

    /// <summary>What it does now.</summary>
    protected CookingSkeletonAnimDesc? Current { get; private set; }

    /// <summary>Everything that it may do.</summary>
    protected abstract IEnumerable<CookingSkeletonAnimDesc?> Descriptions { get; }

    private CookingStage Stage => FoodCooking.CurCookingStage;

    public override void CheckDescription()
    {
        foreach (CookingSkeletonAnimDesc desc in Descriptions.OfType<CookingSkeletonAnimDesc>())
        {
            if (desc is { DisableOnMain: true, MainAnimationNames.Count: > 0 })
                Log.TraceError(FarmLogTag.Behaviour, this, "CookingSkeletonAnimDesc: Can't have DisableOnMain and MainAnimationNames at the same time");
            // Without an asset of its own a description is checked against the figure already in
            // the view. Empty names stand for no animation and pass.
            if ((desc.AnimationAsset ?? Animation.Figure) is not { } figure) continue;
            foreach (string name in desc.AnimationNames.Append(desc.AnimationToScale).Where(name => name.Length > 0 && figure.FindAnimation(name) == null))
                Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "the figure {0} has no animation \"{1}\"", figure.Address, name);
        }
    }

    public sealed override void OnCookingProgressChanged(float progress)
    {
        // A finisher of 1.5 s starts at the first tick with 1.5 s or less left, so it ends about
        // when the stage does. The flag keeps later ticks from starting it again.
        if (_isFinisherStarted || Current is not { FinisherAnimationName.Length: > 0 } || FoodCooking.TimeLeft > _finisherDuration) return;
        _isFinisherStarted = true;
        Play(Current.FinisherAnimationName);
    }

    protected override void InitSpecific(FarmStarter starter)
    {
        Level = starter.CurLevelInfoProvider;
        _hasNoBurnLimit = Level.LevelLimits.Contains(LevelLimitType.NoBurn);
        _isAccelerated = Level.HasBooster(BoosterType.Shield);
        starter.FarmManager.OnPreLevelLost.Subscribe(this, () => Animation.Player.TimeScale = 0);
        // The speed is otherwise chosen when an animation begins, so one that was frozen halfway
        // needs it set again here.
        starter.FarmManager.OnLoseBoosterUsed.Subscribe(this, _ => Animation.Player.TimeScale = SpeedOf(Animation.Player.Current?.Name ?? ""));
        // A reset timer begins the main part again without the in transition, and PlayMain arms
        // the finisher anew.
        FoodCooking.OnTimerReset.Subscribe(this, PlayMain);
        EventManager.Subscribe<TutorialStarted>(this, OnTutorialStarted);
    }

    protected override void OnDestroyed()
    {
        EventManager.Unsubscribe<TutorialStarted>(OnTutorialStarted);
        base.OnDestroyed();
    }

    protected sealed override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        if (FindNextAnimDesc(stage, FoodCooking.CurFoodName) is not { } next)
        {
            // Current is cleared only after the way out, because Play still reads it for the speed
            // of that animation.
            PlayTransition(Current?.OutTransitionAnimationName, () =>
            {
                Current = null;
                Show(false);
            });
            return;
        }
        bool skipsIn = stage == CookingStage.Idle && isInit && SkipIdleInTransitionOnStart
            || stage == CookingStage.Perished && _hasNoBurnLimit && SkipPerishedInTransitionOnNoBurnLimitLoss;
        PlayTransition(Current?.OutTransitionAnimationName, () =>
        {
            ChangeCurStageAnim(next);
            PlayTransition(skipsIn ? "" : next.InTransitionAnimationName, PlayMain);
        });
        // Without a way out or a way in the callbacks have already run by now, so the entry moved
        // to a random time is that of the new main part.
        if (isInit && RandomizeOnInit && Animation.Player.Current is { } entry) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    /// <summary>None when there is nothing to show.</summary>
    protected abstract CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName);

    protected void ChangeCurStageAnim(CookingSkeletonAnimDesc next)
    {
        Current = next;
        if (next.AnimationAsset != null) Animation.Figure = next.AnimationAsset;
        if (next.Skin != null) Animation.Player.Skin = next.Skin;
        Show(true);
        _finisherDuration = LengthOf(next.FinisherAnimationName);
        // The finisher runs faster too and so needs less of the machine's time: 2 s at speed 4
        // take 0.5 s.
        if (_isAccelerated && Stage == CookingStage.Cooking) _finisherDuration /= GetAcceleration();
    }

    protected FigureEntry Play(string animation, bool loop = false)
    {
        Show(true);
        Animation.Player.TimeScale = SpeedOf(animation);
        return Animation.Player.Play(animation, loop);
    }

    private void Show(bool isShown)
    {
        if (Root != null) Root.Active = isShown;
        if (DisabledRoot != null) DisabledRoot.Active = !isShown;
    }

    /// <summary>What comes next waits for the end, unless something else comes between.</summary>
    private void PlayTransition(string? animation, Action then)
    {
        if (string.IsNullOrEmpty(animation)) then();
        else Play(animation).Completed += then;
    }

    private void PlayMain()
    {
        if (Current is not { } desc) return;
        bool hasFinisher = desc.FinisherAnimationName.Length > 0;
        _isFinisherStarted = !hasFinisher;
        if (desc.MainAnimationNames is [var only])
        {
            Play(only, loop: !desc.IgnoreMainLoop);
        }
        else if (desc.MainAnimationNames.Count > 0)
        {
            // PlayNextMain steps before it plays, so -1 lets the list begin at 0. Three names go
            // 0, 1, 2, 0.
            _mainIndex = -1;
            PlayNextMain();
        }
        else if (hasFinisher)
        {
            // With no main part the finisher runs now if the time left already fits within it.
            // Otherwise the figure hides, or stands still in the finisher until a progress tick
            // starts it.
            _isFinisherStarted = FoodCooking.TimeLeft <= _finisherDuration;
            if (!_isFinisherStarted && desc.DisableOnMain)
            {
                Show(false);
                return;
            }
            Play(desc.FinisherAnimationName);
            // Has to follow Play, which sets a speed of its own.
            if (!_isFinisherStarted) Animation.Player.TimeScale = 0;
        }
        else if (desc.DisableOnMain) Show(false);
        else Animation.Player.TimeScale = 0;
    }

    private void PlayNextMain()
    {
        List<string> names = Current!.MainAnimationNames;
        _mainIndex = (_mainIndex + 1) % names.Count;
        Play(names[_mainIndex]).Completed += PlayNextMain;
    }

    private void OnTutorialStarted(TutorialStarted _)
    {
        if (Stage == CookingStage.Cooking && Animation.Player.Current is { } entry) Animation.Player.TimeScale = SpeedOf(entry.Name);
    }

    private float SpeedOf(string animation)
    {
        // While cooking, the shield goes before a tutorial, and either one replaces the stretching
        // below.
        if (Stage == CookingStage.Cooking)
        {
            if (_isAccelerated) return GetAcceleration();
            if (TutorialManager.Instance is { IsTutorialActive: true } tutorial) return tutorial.CookingSpeedMult;
        }
        return animation.Length > 0 && animation == Current?.AnimationToScale && Stage != CookingStage.Perished ? StretchOf(animation) : 1;
    }

    /// <summary>How fast an animation goes that fills what the others leave of the stage.</summary>
    private float StretchOf(string animation)
    {
        float time = Stage == CookingStage.Cooking ? FoodCooking.UpgradeMachine.CookingTime.Sec : Stage == CookingStage.Overcooking ? FoodCooking.UpgradeMachine.OvercookTime.Sec : 0;
        // Cooking takes 10 s, the way in 1 s, this animation 3 s and the finisher 2 s: 10 - 6 + 3
        // leaves 7 s, so it plays at 3/7 and all three fill the 10 s.
        float left = time - TotalLength() + LengthOf(animation);
        if (left > 0) return LengthOf(animation) / left;
        Log.TraceErrorFormat(
            FarmLogTag.Gameplay, this, "Machine time for stage {0} = {1}, which is less than the length of other animations {2}", Stage.ConvertToString(), time, time - left);
        return 1;
    }

    /// <summary>With the shield all animations together take no longer than the machine.</summary>
    private float GetAcceleration()
    {
        if (_accelerated is { } known) return known;
        float length = TotalLength(), time = Level.InstantCookingMachineTime.Sec;
        if (length <= 0 || time <= 0) return 1;
        _accelerated = length / time;
        return _accelerated.Value;
    }

    /// <summary>
    /// A name used in two roles counts once. Without a current description the sum is 0.
    /// </summary>
    private float TotalLength() => Current?.AnimationNames.Distinct().Sum(LengthOf) ?? 0;

    private float LengthOf(string animation) => animation.Length == 0 ? 0 : Animation.Figure?.FindAnimation(animation)?.Duration ?? 0;
}

namespace Tillory.Common.Meta;

/// <summary>Dust, planks and hammers that cover something while it becomes something else.</summary>
public sealed class MetaBuildingAnimationController : GameComponent, IUpdate
{
    /// <summary>Nothing is seen of what lies below, so now it may change.</summary>
    public EventBus OnWorkInTransitionFinished { get; } = new();

    public required Node SkeletonAnimationRoot { get; init; }
    public required FigureView SkeletonAnimation { get; init; }
    [AnimationName(nameof(SkeletonAnimation))] public string WorkInTransitionAnimationName { get; init; } = "in";
    [AnimationName(nameof(SkeletonAnimation))] public string WorkLoopAnimationName { get; init; } = "loop";
    [AnimationName(nameof(SkeletonAnimation))] public string WorkOutTransitionAnimationName { get; init; } = "out";

    public required SoundClip HitSound { get; init; }
    public required SoundClip DoneSound { get; init; }

    public void Update() => SkeletonAnimation.TimeScale = MetaController.MetaGameplaySpeed;

    /// <summary>Works in whole passes for so long. What is too short for that goes faster.</summary>
    public async ValueTask Play(float seconds, CancellationToken cancel)
    {
        FigurePlayer player = SkeletonAnimation.Player;
        float ends = player.SecondsOf(WorkInTransitionAnimationName) + player.SecondsOf(WorkOutTransitionAnimationName);
        float work = seconds - ends, pass = player.SecondsOf(WorkLoopAnimationName);
        int passes = work > pass ? (int)MathF.Ceiling(work / pass) - 1 : 0;

        // The last play may have been a hasty one.
        player.TimeScale = work < 0 ? ends / seconds : 1;
        SkeletonAnimationRoot.Active = true;
        player.Play(WorkInTransitionAnimationName).Ended += OnWorkInTransitionFinished.Fire;
        if (passes > 0) player.Queue(WorkLoopAnimationName, loop: true).TimeScale = pass * passes / work;
        FigureEntry last = player.Queue(WorkOutTransitionAnimationName, delay: passes > 0 ? work : 0);
        await Frames.Until(() => last.IsComplete, cancel);
        SkeletonAnimationRoot.Active = false;
    }

    public void Disable()
    {
        SkeletonAnimation.Player.Clear();
        SkeletonAnimationRoot.Active = false;
    }

    protected override void OnCreated() => SkeletonAnimation.Player.EventReached += OnEventReached;

    private void OnEventReached(string name)
    {
        if (name == "hit") SoundHelper.PlaySound(HitSound);
        else if (name == "done") SoundHelper.PlaySound(DoneSound);
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Lets a customer move as they feel. It also ends what only the eye can measure: a customer waits
/// once they have settled down, and goes once they have shown their feelings.
/// </summary>
public sealed class VisitorAnimation : GameComponent
{
    /// <summary>Seconds from one feeling to the next.</summary>
    private const float MixDuration = .2f;

    private Anim? _curAnim;

    public required Visitor Visitor { get; init; }
    public required FigureView Animation { get; init; }

    public required Anim WalkingAnim { get; init; }
    public required Anim IdleAnim { get; init; }
    public required Anim HappyAnim { get; init; }
    public required Anim AngryAnim { get; init; }

    /// <summary>Without it the customer goes at once.</summary>
    public Anim? FinalAngryAnim { get; init; }

    /// <summary>Whoever has had enough does not finish what they are doing.</summary>
    public bool SkipFinalAngryTransition { get; init; }

    private FigurePlayer Player => Animation.Player;

    protected override void OnEnabled()
    {
        // Whoever comes again has changed clothes.
        if (Animation.Figure is { Skins: { Length: > 0 } skins }) Player.Skin = skins[Chance.Looks.Next(skins.Length)].Name;
        Listen<LevelFinished>(OnLevelFinished);
        Listen<LoseBoosterUsed>(OnLoseBoosterUsed);
        Listen(Visitor.OnStateChanged, OnStateChanged);
        Listen(Visitor.OnVisitorPreLevelLost, OnPreLevelLost);
        if (Visitor.CurState != Visitor.State.Unknown) OnStateChanged(Visitor.CurState);
    }

    protected override void OnDisabled()
    {
        StopListening();
        _curAnim = null;
        Player.Clear();
    }

    private void OnStateChanged(Visitor.State state)
    {
        switch (state)
        {
            case Visitor.State.PreWaiting when _curAnim is { OutTransitionAnimationName.Length: > 0 } anim:
                _curAnim = null; // ends here, not once more when the waiting begins
                Player.Play(anim.OutTransitionAnimationName).Completed += Visitor.TryEndPreWaiting;
                break;
            case Visitor.State.PreWaiting:
                Visitor.TryEndPreWaiting();
                break;
            case Visitor.State.Waiting:
                Switch(IdleAnim, loop: true);
                break;
            case Visitor.State.Angry:
                Switch(AngryAnim, loop: true);
                break;
            case Visitor.State.Happy:
                Switch(HappyAnim, loop: false);
                break;
            case Visitor.State.Walking:
                Switch(WalkingAnim, loop: true);
                break;
            case Visitor.State.FinalAngry when FinalAngryAnim != null:
                Switch(FinalAngryAnim, loop: false, SkipFinalAngryTransition);
                break;
            case Visitor.State.FinalAngry:
                Visitor.Free(false);
                break;
        }
    }

    private void Switch(Anim anim, bool loop, bool skipOut = false)
    {
        if (_curAnim == anim) return;
        Anim? last = _curAnim;
        _curAnim = anim; // already now: a customer may be upset again before they have calmed down
        if (!skipOut && last is { OutTransitionAnimationName.Length: > 0 }) Player.Play(last.OutTransitionAnimationName).Completed += () => Start(anim, loop);
        else Start(anim, loop);
    }

    private void Start(Anim anim, bool loop)
    {
        if (anim.AnimationAsset != null) Animation.Figure = anim.AnimationAsset;
        bool hasIn = anim.InTransitionAnimationName.Length > 0;
        if (hasIn) Player.Play(anim.InTransitionAnimationName);
        if (loop && hasIn) Player.QueueRound(anim.MainAnimationNames);
        else if (loop) Player.PlayRound(anim.MainAnimationNames);
        else PlayOnce(anim.MainAnimationNames, queueFirst: hasIn);
        if (Player.Current is { } entry) entry.MixDuration = MixDuration;
    }

    private void PlayOnce(List<string> animations, bool queueFirst)
    {
        FigureEntry last = queueFirst ? Player.Queue(animations[0]) : Player.Play(animations[0]);
        foreach (string name in animations.Skip(1)) last = Player.Queue(name);
        last.Completed += OnFeelingsShown;
    }

    private void OnFeelingsShown()
    {
        if (Visitor.CurState == Visitor.State.Happy) Visitor.Free(true);
        else if (Visitor.CurState == Visitor.State.FinalAngry) Visitor.Free(false);
    }

    private void OnLevelFinished(LevelFinished level)
    {
        StopListening();
        Switch(level.LevelWon ? HappyAnim : IdleAnim, loop: false, skipOut: true);
    }

    private void OnPreLevelLost()
    {
        Switch(Visitor.HaveActiveSlots ? AngryAnim : IdleAnim, loop: false, skipOut: true);
        _curAnim = null; // if the level goes on, everything begins anew
    }

    private void OnLoseBoosterUsed(LoseBoosterUsed _)
    {
        Visitor.TryEndPreWaiting();
        OnStateChanged(Visitor.CurState);
    }

    /// <summary>What a feeling looks like: how it begins, what goes on, and how it ends.</summary>
    public sealed class Anim
    {
        /// <summary>Another figure than the one that is there.</summary>
        public FigureData? AnimationAsset { get; init; }

        public string InTransitionAnimationName { get; init; } = "";

        /// <summary>Played one after the other.</summary>
        [NotNullOrEmptyCollection] public List<string> MainAnimationNames { get; init; } = [];

        public string OutTransitionAnimationName { get; init; } = "";
    }
}

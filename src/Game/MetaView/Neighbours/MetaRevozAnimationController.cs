using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// The old lady of the lessons at home. She goes from one chore to the next, and has other ones when more of the house is repaired. Meanwhile she is
/// out. Like everybody she is drawn looking to the left.
/// </summary>
public sealed class MetaRevozAnimationController : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>, IUpdate
{
    private Activity? _current;
    private bool _isWalking;
    private float _secondsLeft;

    public required Node Root { get; init; }
    public required FigureView Animation { get; init; }
    public required FigureData Front { get; init; }

    /// <summary>For when she goes away from the player.</summary>
    public required FigureData Back { get; init; }

    [AnimationName(nameof(Front))] public string WalkAnimationName { get; init; } = "walk";

    /// <summary>Units a second.</summary>
    public float WalkSpeed { get; init; } = 50;

    /// <summary>Seconds that she spends with each. She always finishes what she is about.</summary>
    public float ShortestActivity { get; init; } = 6;

    /// <inheritdoc cref="ShortestActivity"/>
    public float LongestActivity { get; init; } = 12;

    [NotNullOrEmptyCollection] public required List<Activity> Activities { get; init; }

    private Vector3 Place
    {
        get => Animation.Node.LocalPosition;
        set => Animation.Node.LocalPosition = value;
    }

    public void Update()
    {
        Animation.TimeScale = MetaController.MetaGameplaySpeed;
        if (_isWalking) Walk(_current!.Position.LocalPosition - Place, WalkSpeed * Time.Delta * MetaController.MetaGameplaySpeed);
    }

    protected override void Begin()
    {
        Animation.Player.Completed += OnPassCompleted;
        Listen(Town.MetaRestorationUnlockAnimation.OnRestorationUnlockAnimationStarted, OnRepairStarted);
        Listen(Town.MetaRestorationUnlockAnimation.OnRestorationUnlockAnimationFinished, OnRepairFinished);
        AppearAtWork();
    }

    private void OnRepairStarted(MetaRestorationStep step)
    {
        if (step.ObjectName == State.Id) Root.Active = false;
    }

    private void OnRepairFinished(MetaRestorationStep step)
    {
        if (step.ObjectName != State.Id) return;
        Root.Active = true;
        AppearAtWork();
    }

    private void AppearAtWork()
    {
        if (!TryChooseActivity()) return;
        Place = _current!.Position.LocalPosition;
        StartActivity();
    }

    /// <summary>Another one than before, if there is any.</summary>
    private bool TryChooseActivity()
    {
        List<Activity> available = Activities.FindAll(IsAvailable);
        if (available.Count < 2) Log.TraceError(FarmLogTag.Behaviour, this, "Too few available activities, may cause problems down the line");
        if (available.Count > 1) available.Remove(_current!);
        if (available.Count == 0) return false;
        _current = available[Chance.Looks.Next(available.Count)];
        return true;
    }

    private bool IsAvailable(Activity activity) =>
        (activity.BlockingRestorationObjectStepName.Length == 0 || IsRepaired(activity.BlockingRestorationObjectStepName))
            && (activity.FinishingRestorationObjectStepName.Length == 0 || !IsRepaired(activity.FinishingRestorationObjectStepName));

    private bool IsRepaired(string step) =>
        Town.MetaController.IsRestorationObjectStepUnlocked(State.Id, step) && Town.MetaController.IsRestorationObjectStepUnlockShown(State.Id, step);

    private void StartActivity()
    {
        _isWalking = false;
        _secondsLeft = Chance.Looks.Between(ShortestActivity, LongestActivity);
        Show(Front, _current!.AnimationName, _current.IsMirrored);
    }

    private void OnPassCompleted(FigureEntry pass)
    {
        if (_isWalking) return;
        _secondsLeft -= pass.Duration;
        if (_secondsLeft <= 0) OnActivityComplete();
    }

    private void OnActivityComplete()
    {
        if (!TryChooseActivity()) return;
        Vector3 goal = _current!.Position.LocalPosition;
        if (goal == Place)
        {
            StartActivity();
            return;
        }
        _isWalking = true;
        Vector3 rotation = MetaRotationHelper.GetRotation(new Vector2(Place.X, Place.Y), new Vector2(goal.X, goal.Y));
        Show(MetaRotationHelper.IsFront(rotation) ? Front : Back, WalkAnimationName, MetaRotationHelper.IsMirrored(rotation));
    }

    private void Walk(Vector3 way, float step)
    {
        float length = way.Length();
        Place = length > step ? Place + way * (step / length) : _current!.Position.LocalPosition;
        if (length <= step) StartActivity();
    }

    private void Show(FigureData side, string animation, bool isMirrored)
    {
        Animation.Figure = side;
        Animation.Player.IsMirrored = isMirrored;
        Animation.Player.Play(animation, loop: true);
    }

    /// <summary>Something that she does at one spot.</summary>
    public sealed class Activity
    {
        /// <summary>She begins with it when this is repaired. Empty for from the start.</summary>
        [MetaRestorationObjectStepName] public string BlockingRestorationObjectStepName { get; init; } = "";

        /// <summary>She ends it when this is repaired. Empty for never.</summary>
        [MetaRestorationObjectStepName] public string FinishingRestorationObjectStepName { get; init; } = "";

        public required string AnimationName { get; init; }

        /// <summary>Below the same object as herself.</summary>
        public required Node Position { get; init; }

        /// <summary>She looks to the right.</summary>
        public bool IsMirrored { get; init; }
    }
}

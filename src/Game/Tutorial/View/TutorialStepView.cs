using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Shows a step of a lesson: its lights, the hands that point there, and who explains it. Knows when the step is over.</summary>
public sealed class TutorialStepView : GameComponent, ILateUpdate
{
    private const float LevelStartShowBlackScreenTime = 1, MinTimeBeforeSkip = .5f;

    private readonly List<TutorialHole> _holes = [];
    private readonly CustomTimer _eventTimer = new(LevelStartShowBlackScreenTime);
    private TutorialManager _owner = null!;
    private TutorialStepDesc? _curStepDesc;
    private WaitLevelStartState _waitLevelStartState = WaitLevelStartState.None;
    private int _activeCursors;
    private double _stepStartTime;

    /// <summary>The size of the page for which the bubble has its place.</summary>
    private Vector2 _pageSize;

    // How the dark is to be once the level has started.
    private bool _interceptTaps;
    private bool? _overrideActive;

    private enum WaitLevelStartState
    {
        /// <summary>The step is ready, but nothing of it is seen.</summary>
        WaitLevelStartedEvent = 0,

        /// <summary>The level has started, and it is getting dark.</summary>
        ShowBlackScreen = 1,

        None = 2,
    }

    public required CanvasGroup CanvasGroup { get; init; }
    public required TutorialBubbleView Bubble { get; init; }

    /// <summary>As many hands as a step can have.</summary>
    public required List<TutorialCursorView> Cursors { get; init; }

    public bool IsWaitingLevelStart => _waitLevelStartState != WaitLevelStartState.None;

    private Vector2 PageSize => Node.Rect?.Size ?? Vector2.Zero;

    private static HoleScreen Screen => HoleScreen.Instance ?? throw new InvalidOperationException("Lessons need a HoleScreen.");

    public void Init(TutorialManager owner)
    {
        _owner = owner;
        DeinitStep();
    }

    /// <summary>To be called between <see cref="DeinitStep"/> and the next one.</summary>
    public void InitStep(string tutorialName, int stepIndex, TutorialStepDesc step)
    {
        _curStepDesc = step;
        _stepStartTime = Time.UnscaledNow;
        if (stepIndex == 0 && RunningLesson.CurTutorialDesc is { WaitLevelStart: true } && _owner is { Farm.FarmManager.IsLevelActive: false })
            _waitLevelStartState = WaitLevelStartState.WaitLevelStartedEvent;
        // In the dark only what is lit can be tapped, also behind the bubble. In the light nobody taps what the bubble hides.
        CanvasGroup.TakesTaps = !step.HasBlackScreen;
        _interceptTaps = step.BlockTaps;
        foreach (TutorialHoleInfo hole in step.Holes) OpenHole(hole, tutorialName, stepIndex);
        _overrideActive = _holes.Count == 0 && step.ShowBlackScreen ? true : null;
        Screen.EnableCameraSizeMultiplier = step.EnableHoleScreenCameraSizeMult;
        _pageSize = PageSize;
        if (step.HasText) Bubble.Show(tutorialName, stepIndex, step, FindCovered());
        if (step.HasMetaCameraPositionId) MoveTownCamera(step);
        if (IsWaitingLevelStart) HideUntilLevelStart();
        else
        {
            Screen.InterceptTaps = _interceptTaps;
            Screen.OverrideActive = _overrideActive;
            if (step.HasBlackScreen) Screen.CurAlpha = step.BlackScreenAlpha;
        }
    }

    public void DeinitStep()
    {
        _curStepDesc = null;
        _waitLevelStartState = WaitLevelStartState.None;
        _holes.Clear();
        _activeCursors = 0;
        foreach (TutorialCursorView cursor in Cursors) cursor.Hide();
        Bubble.Node.Active = false;
        HoleScreen.Instance?.Reset();
        HoleScreen.Instance?.ResetEnableCameraSizeMultiplier();
    }

    /// <summary>Puts out the lights that waited for this. Answers whether the step is over.</summary>
    public bool OnTutorialEvent(TutorialEventType eventType, string eventParam)
    {
        if (_curStepDesc is not { } step) return false;
        if (IsWaitingLevelStart)
        {
            if (_waitLevelStartState == WaitLevelStartState.WaitLevelStartedEvent && eventType == TutorialEventType.LevelStarted) StartDarkening();
            return false;
        }
        // Whoever has just tapped something has not seen this step yet.
        if (eventType == TutorialEventType.Skip && Time.UnscaledNow - _stepStartTime < MinTimeBeforeSkip) return false;
        for (int i = _holes.Count - 1; i >= 0; i--)
            if (Matches(_holes[i].HoleInfo.Event, _holes[i].HoleInfo.EventParam)) CloseHole(i);
        return step.EventType == TutorialEventType.None ? _holes.Count == 0 : Matches(step.EventType, step.EventParam);

        bool Matches(TutorialEventType type, string param) => type == eventType && (param.Length == 0 || param == eventParam);
    }

    void ILateUpdate.LateUpdate()
    {
        if (_waitLevelStartState == WaitLevelStartState.ShowBlackScreen) Darken();
        foreach (TutorialHole hole in _holes) hole.Cursor?.MoveTo(hole.CenterGetter() + hole.HoleInfo.CursorOffset);
        if (_curStepDesc is { HasText: true } step && PageSize != _pageSize)
        {
            _pageSize = PageSize;
            Bubble.Stand(step, FindCovered());
        }
    }

    protected override void OnEnabled()
    {
        if (HoleScreen.Instance is { } dark) Listen(dark.OnHoleTap, OnHoleTap);
    }

    protected override void OnDisabled() => StopListening();

    /// <summary>Lights, hands and taps follow what they are about, so nothing has to wait for the camera, unless the player looks at the town first.</summary>
    private void MoveTownCamera(TutorialStepDesc step)
    {
        if (Scenes.Find<MetaCommonComponents>() is not { MetaCameraAnimationController: { } camera } town)
        {
            Log.TraceError(FarmLogTag.Tutorial, "Can't move meta camera from tutorial: there is no town");
        }
        else if (MetaTutorialCameraPosition.Find(step.MetaCameraPositionId) is not { } place)
        {
            Log.TraceErrorFormat(
                FarmLogTag.Tutorial, "Can't move meta camera from tutorial — no MetaTutorialCameraPosition for id '{0}'", step.MetaCameraPositionId);
        }
        else if (step.MetaCameraPositioningDuration <= 0)
        {
            camera.CenterCameraImmediately(place.Area.Center);
        }
        else
        {
            camera.Stop();
            if (step.MetaCameraPositioningDelay > 0) _waitLevelStartState = WaitLevelStartState.WaitLevelStartedEvent;
            FlyTo(place, step, town).Forget(this);
        }
    }

    private async Task FlyTo(MetaTutorialCameraPosition place, TutorialStepDesc step, MetaCommonComponents town)
    {
        if (step.MetaCameraPositioningDelay > 0)
        {
            using (EventSystem.Block()) await Frames.Delay(step.MetaCameraPositioningDelay);
            if (_curStepDesc != step) return;
        }
        (Vector2 focus, float size) = (place.Area.Center, step.MetaCameraSize);
        if (place.Size != default && town.Frame is { } frame)
            (focus, size) = frame.Fit(place.Area, size > 0 ? size : town.Camera.Size, step.HasText ? Bubble.Node.Rect : null);
        await town.MetaCameraAnimationController.CenterCameraAsync(focus, step.MetaCameraPositioningDuration, size);
        if (_curStepDesc == step && step.MetaCameraPositioningDelay > 0) StartDarkening();
    }

    private void OpenHole(TutorialHoleInfo hole, string tutorialName, int stepIndex)
    {
        if (hole.HasCursor && _activeCursors == Cursors.Count)
        {
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "Not enough cursors for step '{0}' of tutorial '{1}', have '{2}'",
                stepIndex, tutorialName, Cursors.Count);
            return;
        }
        if (hole.Target == TutorialHoleTargetType.TractorAffectedProduction)
        {
            foreach (Func<Vector2> machine in TutorialViewHelper.GetTractorAffectedProductionsCenterGetters() ?? []) ShowHole(hole, machine, cursor: null);
        }
        else
        {
            if ((hole.IsPointTarget ? () => hole.Center : TutorialViewHelper.GetTargetCenterGetter(hole)) is not { } center) return;
            TutorialCursorView? cursor = hole.HasCursor ? Cursors[_activeCursors++] : null;
            cursor?.Show(center() + hole.CursorOffset, hole.NumberOfCursorAnimationTaps);
            ShowHole(hole, center, cursor);
        }
        _interceptTaps |= hole.Event == TutorialEventType.Skip;
    }

    private void ShowHole(TutorialHoleInfo hole, Func<Vector2> center, TutorialCursorView? cursor)
    {
        int index = Screen.ShowHole(center, hole.Radius, hole.ConsumeTaps, hole);
        if (index >= 0) _holes.Add(new TutorialHole(hole, index, cursor, center));
    }

    private void CloseHole(int index)
    {
        Screen.HideHole(_holes[index].HoleIndex);
        _holes[index].Cursor?.Hide();
        _holes.RemoveAt(index);
    }

    private void OnHoleTap(object? hole)
    {
        foreach (TutorialHole tapped in _holes)
            if (tapped.HoleInfo == hole && tapped.HoleInfo.DisableCursorOnTap) tapped.Cursor?.Hide();
    }

    private void HideUntilLevelStart()
    {
        Bubble.Node.Active = false;
        for (int i = 0; i < _activeCursors; i++) Cursors[i].Node.Active = false;
        Screen.InterceptTaps = true;
        Screen.CurAlpha = 0;
        Screen.OverrideActive = false;
    }

    private void StartDarkening()
    {
        _waitLevelStartState = WaitLevelStartState.ShowBlackScreen;
        _eventTimer.Reset();
        Screen.OverrideActive = _overrideActive;
        Screen.CurAlpha = 0;
    }

    private void Darken()
    {
        TutorialStepDesc step = _curStepDesc!;
        if (!step.BlackScreenAlpha.IsAbout(0) && !_eventTimer.DeltaTick())
        {
            Screen.CurAlpha = step.BlackScreenAlpha * Math.Clamp(_eventTimer.Timer / _eventTimer.Interval, 0, 1);
            return;
        }
        _waitLevelStartState = WaitLevelStartState.None;
        _stepStartTime = Time.UnscaledNow;
        Screen.InterceptTaps = _interceptTaps;
        Screen.CurAlpha = step.BlackScreenAlpha;
        Bubble.Node.Active = step.HasText;
        for (int i = 0; i < _activeCursors; i++) Cursors[i].Node.Active = true;
    }

    /// <summary>What the bubble must not cover, in the space of this page.</summary>
    private List<Rect> FindCovered()
    {
        float unit = Math.Abs(Node.WorldScale.X);
        var covered = new List<Rect>();
        foreach (TutorialHole hole in _holes)
        {
            Vector2 center = hole.CenterGetter();
            Add(center - new Vector2(hole.HoleInfo.Radius), new Vector2(2 * hole.HoleInfo.Radius));
            if (hole.Cursor is { Area: var hand }) Add(new Vector2(hand.X, hand.Y), hand.Size);
        }
        return covered;

        void Add(Vector2 corner, Vector2 size)
        {
            Vector3 local = Node.ToLocal(new Vector3(corner, 0));
            covered.Add(new Rect(local.X, local.Y, size.X / unit, size.Y / unit));
        }
    }

    /// <summary>A light that is on.</summary>
    private sealed record TutorialHole(TutorialHoleInfo HoleInfo, int HoleIndex, TutorialCursorView? Cursor, Func<Vector2> CenterGetter);
}

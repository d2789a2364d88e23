namespace Tillory.Common.Meta;

/// <summary>Tells how long something is still being built, and offers to have it sooner.</summary>
public sealed class MetaBuildingTimerView : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>, IUpdate
{
    private const string FreeLesson = ManuallyStartedTutorialNames.MetaMarketBuilding;

    private float _buildingTime;
    private int _shownSeconds = -1;
    private bool _isFree;

    public required Node Root { get; init; }
    public required Slider TimerProgressBar { get; init; }
    public required Label TimerText { get; init; }
    public required Button SkipButton { get; init; }
    public required Node SpeedUpTextRoot { get; init; }

    /// <summary>In the lesson about it the player pays nothing.</summary>
    public required Node FreeTextRoot { get; init; }

    public void Update()
    {
        if (State.IsBuildingComplete)
        {
            // The builders were done before the player hurried them.
            if (_isFree && RunningLesson.Is(FreeLesson)) EventManager.Fire(new TutorialGivenUp());
            Hide();
        }
        else if (Root.Active) ShowTime();
    }

    protected override void Begin()
    {
        if (State.IsBuildingComplete)
        {
            Hide();
            return;
        }
        _buildingTime = Town.MetaController.GetObjectInfo(State.Type)?.BuildingTime.Sec ?? 0;
        _isFree = RunningLesson.Is(FreeLesson);
        FreeTextRoot.Active = _isFree;
        SpeedUpTextRoot.Active = !_isFree;
        ShowTime();
        ShowInIdle();
        Listen(SkipButton, Skip);
        Listen(Town.BuildManager.OnCurModeChanged, _ => ShowInIdle());
    }

    private void ShowInIdle() => Root.Active = Town.BuildManager.IsIdle && !State.IsBuildingComplete;

    private void Hide()
    {
        Root.Active = false;
        Enabled = false;
    }

    private void ShowTime()
    {
        float left = State.BuildingTimeLeft;
        TimerProgressBar.Share = 1 - left / Math.Max(left, _buildingTime);
        int seconds = (int)left;
        if (Changes(ref _shownSeconds, seconds)) TimerText.Text = TimeDelta.FromSec(seconds).Pretty;
    }

    /// <summary>Whoever is in a lesson may meet the button in its light, and means what lies behind.</summary>
    private void Skip()
    {
        if (_isFree) Town.MetaController.TrySoftSkipBuilding(State.Id);
        else if (!RunningLesson.IsActive) Town.Windows.TryShowMetaBuildingsSkipConfirmationWindow(State.Id);
    }
}

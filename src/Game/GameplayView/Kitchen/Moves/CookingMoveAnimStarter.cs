namespace Tillory.Behaviour.Gameplay;

/// <summary>Something sets out when a machine has worked for a while, or is nearly done. Without such a moment it does at each stage.</summary>
public sealed class CookingMoveAnimStarter : BaseFarmComponent, ICookingListener
{
    private bool _started;

    public required FoodCooking FoodCooking { get; init; }
    public required MoveAnim MoveAnim { get; init; }
    public CookingStage CookingStage { get; init; } = CookingStage.Cooking;

    /// <summary>Seconds from the beginning of the stage.</summary>
    public float StartOffset { get; init; }

    /// <summary>Seconds to the end of the stage.</summary>
    public float FinishOffset { get; init; }

    private bool HaveStartOffset => StartOffset != 0;
    private bool HaveFinishOffset => FinishOffset != 0;

    public override void CheckDescription()
    {
        if (HaveStartOffset && HaveFinishOffset) Log.TraceError(FarmLogTag.Behaviour, this, "CookingMoveAnimStarter: wrong description");
    }

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        _started = false;
        if (!HaveStartOffset && !HaveFinishOffset) Start();
    }

    void ICookingListener.OnCookingProgressChanged(float progress)
    {
        if (_started || FoodCooking.CurCookingStage != CookingStage) return;
        if (HaveStartOffset ? FoodCooking.TimePassed >= StartOffset : FoodCooking.TimeLeft <= FinishOffset) Start();
    }

    protected override void InitInternal(Level level)
    {
        MoveAnim.Init(level);
        FoodCooking.Init(level);
        FoodCooking.AddCookingListener(this);
    }

    private void Start()
    {
        _started = true;
        MoveAnim.StartAnim();
    }
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what a machine is doing.</summary>
public abstract class BaseFoodCookingView : BaseFarmComponent, ICookingListener
{
    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)] public FoodCooking FoodCooking { get => field ??= Node.GetAbove<FoodCooking>()!; init; }

    void ICookingListener.OnCookingStageChanged(CookingStage stage) => OnCookingStageChanged(stage, isInit: false);

    public virtual void OnCookingProgressChanged(float progress) { }

    protected sealed override void InitInternal(Level level)
    {
        FoodCooking.Init(level);
        FoodCooking.AddCookingListener(this);
        InitSpecific(level);
        OnCookingStageChanged(FoodCooking.CurCookingStage, isInit: true);
    }

    protected virtual void InitSpecific(Level level) { }

    /// <param name="isInit">Nothing has happened: the level begins.</param>
    protected abstract void OnCookingStageChanged(CookingStage stage, bool isInit);
}

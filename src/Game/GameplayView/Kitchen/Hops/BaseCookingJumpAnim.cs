namespace Tillory.Behaviour.Gameplay;

/// <summary>Lets a station hop to answer the farmer.</summary>
public abstract class BaseCookingJumpAnim<T> : BaseFarmComponent where T : BaseFarmerPOI
{
    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)] public T CookingPoi { get => field ??= Node.GetAbove<T>()!; init; }

    /// <summary>The one on this object, unless another is named.</summary>
    public SimpleJumpAnim Anim { get => field ??= Get<SimpleJumpAnim>()!; init; }

    protected Farmer Farmer { get; private set; } = null!;

    protected sealed override void InitInternal(Level level)
    {
        Farmer = level.Farmer;
        InitSpecific(level);
    }

    protected abstract void InitSpecific(Level level);
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>Several machines hop when one tap has started them.</summary>
public sealed class ProducingCookingPlaceGroupStarterAnim : BaseFarmComponent
{
    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)]
    public ProducingCookingPlaceGroupStarter ProducingCookingPlaceGroupStarter { get => field ??= Node.GetAbove<ProducingCookingPlaceGroupStarter>()!; init; }

    /// <summary>The one on this object, unless another is named.</summary>
    public SimpleJumpAnim Anim { get => field ??= Get<SimpleJumpAnim>()!; init; }

    protected override void InitInternal(Level level) => Listen(ProducingCookingPlaceGroupStarter.OnUse, hasStarted =>
    {
        if (hasStarted) Anim.TryPlayAnim();
    });
}

namespace Tillory.Behaviour.Gameplay;

/// <summary>What leaves the conveyor vanishes as its platform says.</summary>
public sealed class FoodConveyorDisappearExitAnim : BaseFoodConveyorExitAnim
{
    private readonly List<BaseSimpleAnim> _cache = new(2);

    protected override void PlayExitAnimOnStartMoving(FoodConveyorPlatform platform)
    {
        _cache.Clear();
        platform.Node.GetAllBelow(_cache);
        foreach (BaseSimpleAnim anim in _cache) anim.PlayAnim();
    }

    protected override void PlayExitAnimOnIdle(FoodConveyorPlatform platform)
    {
        foreach (BaseSimpleAnim anim in _cache) anim.ResetAnim();
        _cache.Clear();
    }
}

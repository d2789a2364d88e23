namespace Tillory.Behaviour.Gameplay;

/// <summary>A bowl or a stand hops when the farmer has not brought what belongs there, but has a hand free to fetch it.</summary>
public sealed class FoodExchangerAnim : BaseCookingJumpAnim<BaseFoodExchanger>
{
    protected override void InitSpecific(Level level) => Listen(CookingPoi.OnUseFailed, () =>
    {
        if (Farmer.CanTakeItem) Anim.TryPlayAnim();
    });
}

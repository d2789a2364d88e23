using Tillory.Starter;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A station hops when the farmer has a hand free and yet could do nothing here: it is busy, or he has brought the wrong thing.</summary>
public sealed class FarmerPOIFailAnim : BaseFarmComponent
{
    public required BaseFarmerPOI Station { get; init; }
    public required SimpleJumpAnim Anim { get; init; }

    protected override void InitInternal(FarmStarter starter) => Station.OnUseFailed.Subscribe(this, () =>
    {
        if (starter.Farmer.CanTakeItem) Anim.TryPlayAnim();
    });
}

using Tillory.Engine;
using Tillory.Starter;

namespace Tillory.Behaviour.Gameplay;

/// <summary>What the farmer's hands are heard of.</summary>
public sealed class FarmerSoundsPlayer : BaseFarmComponent
{
    public required SoundClip PickupSound { get; init; }

    /// <summary>He could do nothing at a station.</summary>
    public required SoundClip FailSound { get; init; }

    /// <summary>He puts something down.</summary>
    public required SoundClip FarmerPOIClick { get; init; }

    protected override void InitInternal(FarmStarter starter)
    {
        starter.Farmer.OnFoodTaken.Subscribe(this, _ => SoundHelper.PlaySound(PickupSound));
        starter.Farmer.OnFail.Subscribe(this, () => SoundHelper.PlaySound(FailSound));
        starter.Farmer.FarmerPoiClickSound.Subscribe(this, () => SoundHelper.PlaySound(FarmerPOIClick));
    }
}

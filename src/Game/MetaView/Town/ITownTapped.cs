namespace Tillory.Common.Meta;

/// <summary>
/// Hears that the player has tapped it while the town is not being rebuilt. What was hit is the frontmost collider; everybody on its object and below
/// hears of it, or everybody who belongs to the building. The town has one ear for all of them, so nothing in it listens to the pointer itself.
/// </summary>
public interface ITownTapped
{
    void OnTapped();
}

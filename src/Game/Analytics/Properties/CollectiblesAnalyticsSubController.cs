/*
 * Tells how many of each collectible the player has: the full set on load, and afterwards only the
 * type that changed.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class CollectiblesAnalyticsSubController(CollectiblesController collectibles) : BaseAnalyticsSubController
{
    public override void Init() => Listen(collectibles.OnCollectibleAmountChanged, change => Tell(change.CollectibleType));

    public override void UpdateUserProperties()
    {
        // Goes over the enum itself, so a new type is told without a change here.
        foreach (CollectibleType type in Enum.GetValues<CollectibleType>())
            if (type != CollectibleType.Unknown) Tell(type);
    }

    private void Tell(CollectibleType type) =>
        UserProperty.Tell(UserProperties.GetCollectibleCountPropertyName(type), collectibles.GetCollectibleAmount(type));
}

using Tillory.Common.Meta;

namespace Tillory.Common;

public sealed class RewardCollectibleInfo
{
    public CollectibleType CollectibleType { get; set; }
    public int Amount { get; set; }
}

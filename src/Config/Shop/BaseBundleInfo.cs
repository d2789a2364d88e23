namespace Tillory.Core.Config;

/// <summary>Several things that are sold together.</summary>
public abstract class BaseBundleInfo : BaseProductInfo
{
    [ConfigValue("reward", StoredInParent = true)] public RewardInfo RewardInfo { get; private set; } = new();
}

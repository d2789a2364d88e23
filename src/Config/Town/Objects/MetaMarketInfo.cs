namespace Tillory.Core.Config;

/// <summary>Where the town's people buy what the town makes.</summary>
public sealed class MetaMarketInfo : PurchasableMetaObjectInfo
{
    [ConfigValue("order_reward", Position = 3)] public MetaOrderLogicInfo OrderLogicInfo { get; private set; } = new();

    /// <summary>What it sells.</summary>
    [ConfigValue("resource", Position = 4)] public List<MetaMarketResourceInfo> ResourceInfos { get; private set; } = [];
}

public sealed class MetaMarketResourceInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The room for it.</summary>
    [ConfigValue("storage_max"), AtLeast(1)] public int StorageMax { get; private set; }
}

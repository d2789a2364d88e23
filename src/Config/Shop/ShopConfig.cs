namespace Tillory.Core.Config;

/// <summary>What the shop offers. No two things in it, nor among the sales, have the same product id.</summary>
[Unique("bundles/bundle | soft_packs/soft_pack | no_ads_offer | additional/product", "@product_id")]
public sealed class ShopConfig : BaseFarmConfig
{
    [ConfigValue("common")] public ShopCommonInfo CommonInfo { get; private set; } = new();
    [ConfigValue("store_prefix", ParentName = "store_prefixes"), Optional] public List<StorePrefixInfo> StorePrefixes { get; private set; } = [];

    /// <summary>The cheapest first.</summary>
    [ConfigValue("bundle", ParentName = "bundles"), AtLeast(2)] public List<ShopBundleInfo> Bundles { get; private set; } = [];

    /// <summary>Coins and nothing else, the cheapest first.</summary>
    [ConfigValue("soft_pack", ParentName = "soft_packs"), AtLeast(3)] public List<ShopSoftPackInfo> SoftPacks { get; private set; } = [];

    /// <summary>Null when there is no such offer.</summary>
    [ConfigValue("no_ads_offer")] public ShopNoAdsOfferInfo? NoAdsOfferInfo { get; private set; }

    /// <summary>Bought elsewhere, never shown in the shop.</summary>
    [ConfigValue("product", ParentName = "additional"), Optional, AtLeast(0)]
    public List<ShopAdditionalProductInfo> AdditionalProducts { get; private set; } = [];
}

/// <summary>The bundles and packs, by their places in the config, that the small shop begins with.</summary>
public sealed class ShopCommonInfo : IParseableConfig
{
    [ConfigValue("init_show_bundle_index_0")] public int InitShowBundleIndex0 { get; private set; }
    [ConfigValue("init_show_bundle_index_1")] public int InitShowBundleIndex1 { get; private set; }
    [ConfigValue("init_show_pack_index_0")] public int InitShowPackIndex0 { get; private set; }
    [ConfigValue("init_show_pack_index_1")] public int InitShowPackIndex1 { get; private set; }
    [ConfigValue("init_show_pack_index_2")] public int InitShowPackIndex2 { get; private set; }
}

/// <summary>What a store wants before our product ids.</summary>
public sealed class StorePrefixInfo : IParseableConfig
{
    [ConfigValue("store"), CustomValue("Text")] public string Store { get; private set; } = "";
    [ConfigValue("prefix"), CustomValue("Text")] public string Prefix { get; private set; } = "";
}

public sealed class ShopBundleInfo : BaseBundleInfo
{
    /// <summary>Names the text on the bundle's badge. Empty for no badge.</summary>
    [ConfigValue("label"), Optional] public string Label { get; private set; } = "";

    public override ProductType Type => ProductType.Bundle;
}

public sealed class ShopSoftPackInfo : BaseProductInfo
{
    [ConfigValue("soft"), AtLeast(1)] public int Soft { get; private set; }

    public override ProductType Type => ProductType.SoftPack;
}

public sealed class ShopNoAdsOfferInfo : BaseBundleInfo
{
    /// <summary>Percent.</summary>
    [ConfigValue("discount"), Optional] public int Discount { get; private set; }

    /// <summary>The offer shows itself at most once in this time.</summary>
    [ConfigValue("show_interval", Format = TimeDeltaFormat.Complex)] public TimeDelta ShowInterval { get; private set; }

    public override ProductType Type => ProductType.NoAdsOffer;

    // Steam has no content of this kind.
    private void OnAfterParsing() => SteamDlcId = 0;
}

public sealed class ShopAdditionalProductInfo : BaseBundleInfo
{
    public override ProductType Type => ProductType.Additional;
}

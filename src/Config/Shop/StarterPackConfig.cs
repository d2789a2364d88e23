namespace Tillory.Core.Config;

/// <summary>Offers for players who have just begun. Each player gets the first that fits, one at a time and each only once.</summary>
[Unique("starter_pack", "@name")]
public sealed class StarterPackConfig : BaseFarmConfig
{
    [ConfigValue("starter_pack"), Optional] public List<StarterPackInfo> StarterPackInfos { get; private set; } = [];
}

public sealed class StarterPackInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("enabled")] public bool Enabled { get; private set; }

    /// <summary>How long the offer stands once it has started.</summary>
    [ConfigValue("duration", Format = TimeDeltaFormat.Complex)] public TimeDelta Duration { get; private set; }

    /// <summary>The first level of the campaign, counted from 1, before which the offer is made.</summary>
    [ConfigValue("min_level"), AtLeast(1)] public int MinLevel { get; private set; }

    /// <summary>The last such level. Whoever gets past it loses the offer.</summary>
    [ConfigValue("max_level"), AtLeast(1)] public int MaxLevel { get; private set; }

    /// <summary>The offer shows itself at most once in this time.</summary>
    [ConfigValue("show_interval", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta ShowInterval { get; private set; }

    /// <summary>Only players of this segment get the offer. Empty for everybody.</summary>
    [ConfigValue("segment"), Optional] public string Segment { get; private set; } = "";

    /// <summary>For so long after its time has run out the offer can still be seen, once.</summary>
    [ConfigValue("finish_show_period", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta MaxShowAfterFinishTime { get; private set; }

    [ConfigValue("bundle"), AtLeast(2)] public List<StarterPackBundleInfo> BundleInfos { get; private set; } = [];
}

public sealed class StarterPackBundleInfo : BaseProductInfo
{
    [ConfigValue("discount"), Optional] public int Discount { get; private set; }

    /// <summary>Names the text, "StarterPack.PACK.LABEL", that tells the discount.</summary>
    [ConfigValue("discount_label"), Optional] public string DiscountType { get; private set; } = "";

    [ConfigValue("reward")] public RewardInfo RewardInfo { get; private set; } = new();

    public override ProductType Type => ProductType.StarterPackBundle;
}

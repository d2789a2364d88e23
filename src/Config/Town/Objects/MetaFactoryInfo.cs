namespace Tillory.Core.Config;

/// <summary>Fields, stables and workshops: whatever makes something, alone or from what others make.</summary>
public sealed class MetaFactoryInfo : PurchasableMetaObjectInfo
{
    /// <summary>Those who carry the products to whoever needs them.</summary>
    [ConfigValue("couriers")] public int Couriers { get; private set; }

    [ConfigValue("parent"), ConfigAccess(AccessRules.Transient)] public string Parent { get; private set; } = "";

    /// <summary>Null unless guests eat here.</summary>
    [ConfigValue("cafe", Position = 3)] public MetaFactoryCafeInfo? CafeInfo { get; private set; }

    /// <summary>What guests pay. Null where nobody eats.</summary>
    [ConfigValue("order_reward", Position = 3)] public MetaOrderLogicInfo? OrderLogicInfo { get; private set; }

    [ConfigValue("production", Position = 4)] public MetaFactoryProductionInfo ProductionInfo { get; private set; } = new();
}

public sealed class MetaFactoryCafeInfo : IParseableConfig
{
    /// <summary>How long a guest stays.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("places"), AtLeast(1)] public int Places { get; private set; }
}

public sealed class MetaFactoryProductionInfo : IParseableConfig
{
    /// <summary>One of each goes into one product.</summary>
    [ConfigValue("ingredient"), Optional] public List<MetaFactoryProductionIngredientInfo> IngredientInfos { get; private set; } = [];

    [ConfigValue("produce")] public string Produce { get; private set; } = "";

    /// <summary>For one product on one line.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("production_lines"), Optional, AtLeast(1)] public int ProductionLines { get; private set; } = 1;
    [ConfigValue("input_max"), ConfigAccess(AccessRules.Transient)] public int InputMax { get; private set; }

    /// <summary>A line with so many products waits until one is taken away.</summary>
    [ConfigValue("output_max_per_line"), AtLeast(1)] public int OutputMaxPerProductionLine { get; private set; }
}

public sealed class MetaFactoryProductionIngredientInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The room for it.</summary>
    [ConfigValue("input_max"), AtLeast(1)] public int InputMax { get; private set; }
}

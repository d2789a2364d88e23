namespace Tillory.Core.Config;

/// <summary>Fields, stables and workshops: whatever makes something, alone or from what others make.</summary>
public sealed class MetaFactoryInfo : PurchasableMetaObjectInfo
{
    /// <summary>Those who carry the products to whoever needs them.</summary>
    [ConfigValue("couriers")] public int Couriers { get; private set; }

    [ConfigValue("parent")] public string Parent { get; private set; } = "";

    /// <summary>Null unless guests eat here.</summary>
    [ConfigValue("cafe")] public MetaFactoryCafeInfo? CafeInfo { get; private set; }

    /// <summary>What guests pay. Null where nobody eats.</summary>
    [ConfigValue("order_reward")] public MetaOrderLogicInfo? OrderLogicInfo { get; private set; }

    [ConfigValue("production")] public MetaFactoryProductionInfo ProductionInfo { get; private set; } = new();
}

public sealed class MetaFactoryCafeInfo : IParseableConfig
{
    /// <summary>How long a guest stays.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("places")] public int Places { get; private set; }
}

public sealed class MetaFactoryProductionInfo : IParseableConfig
{
    /// <summary>One of each goes into one product.</summary>
    [ConfigValue("ingredient")] public List<MetaFactoryProductionIngredientInfo> IngredientInfos { get; private set; } = [];

    [ConfigValue("produce")] public string Produce { get; private set; } = "";

    /// <summary>For one product on one line.</summary>
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; private set; }

    [ConfigValue("production_lines")] public int ProductionLines { get; private set; } = 1;
    [ConfigValue("input_max")] public int InputMax { get; private set; }

    /// <summary>A line with so many products waits until one is taken away.</summary>
    [ConfigValue("output_max_per_line")] public int OutputMaxPerProductionLine { get; private set; }
}

public sealed class MetaFactoryProductionIngredientInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The room for it.</summary>
    [ConfigValue("input_max")] public int InputMax { get; private set; }
}

namespace Tillory.Core.Config;

public abstract class MetaObjectInfo : IParseableConfig
{
    /// <summary>Names the kind of thing, also in saved towns.</summary>
    [ConfigValue("type")] public string Type { get; private set; } = "";

    [ConfigValue("category"), CustomValue("ShopTab")] public MetaObjectShopCategoryType CategoryType { get; private set; }
}

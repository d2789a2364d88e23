namespace Tillory.Core.Config;

/// <summary>Offers for a limited time. More than one can run at once.</summary>
[Unique("sales/sale", "@name")]
[Unique("sales/sale", "@product_id")]
public sealed class SalesConfig : BaseFarmConfig
{
    [ConfigValue("sale", ParentName = "sales"), AtLeast(0)] public List<SaleInfo> SaleInfos { get; private set; } = [];
}

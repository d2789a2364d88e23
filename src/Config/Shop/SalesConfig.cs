namespace Tillory.Core.Config;

/// <summary>Offers for a limited time. More than one can run at once.</summary>
public sealed class SalesConfig : BaseFarmConfig
{
    [ConfigValue("sale", ParentName = "sales")] public List<SaleInfo> SaleInfos { get; private set; } = [];
}

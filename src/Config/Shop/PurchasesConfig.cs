namespace Tillory.Core.Config;

/// <summary>What the stores sell.</summary>
public sealed class PurchasesConfig : BaseFarmConfig
{
    [ConfigValue("purchase")] public List<string> PurchaseIds { get; private set; } = [];
}

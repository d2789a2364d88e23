/*
 * Holds the purchase ids as plain texts; the list starts empty, not null.
 */
namespace Tillory.Core.Config;

/// <summary>What the stores sell.</summary>
[Unique("purchase", "@value")]
public sealed class PurchasesConfig : BaseFarmConfig
{
    [ConfigValue("purchase"), Optional] public List<string> PurchaseIds { get; private set; } = [];
}

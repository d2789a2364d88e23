namespace Tillory.Core.Config;

public sealed class MetaDecorInfo : PurchasableMetaObjectInfo
{
    /// <summary>False for what players only get as a gift.</summary>
    [ConfigValue("can_buy")] public bool CanBuy { get; private set; } = true;
}

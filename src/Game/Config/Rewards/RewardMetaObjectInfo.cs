namespace Tillory.Common;

public sealed class RewardMetaObjectInfo
{
    public string MetaObjectType { get; set; } = "";
    public int Amount { get; set; }
}

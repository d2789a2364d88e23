using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A member of an enumeration, by its name or its number.</summary>
internal sealed class EnumForm<TEnum>(SavedAttribute mapping) : SavedForm<TEnum> where TEnum : struct, Enum
{
    public override bool TryLoad(XmlNode node, out TEnum value)
    {
        if (!mapping.AsNumber) return BaseEnumFactory<TEnum>.TryParse(node.GetAttrValue(mapping.Name, ""), out value, silent: mapping.IsOptional);
        bool isNumber = node.TryGetAttrValue(mapping.Name, out int number);
        value = (TEnum)Enum.ToObject(typeof(TEnum), number);
        return isNumber;
    }

    public override void Save(XmlElement element, TEnum value) =>
        element.AddAttrValue(mapping.Name, mapping.AsNumber ? value.ToString("D") : BaseEnumFactory<TEnum>.ConvertToString(value));
}

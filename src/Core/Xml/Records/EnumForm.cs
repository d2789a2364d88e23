/*
 * Loads and saves by number when AsNumber is set, else by the text that BaseEnumFactory reads and
 * makes.
 */
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A member of an enumeration, by its name or its number.</summary>
internal sealed class EnumForm<TEnum> : SavedForm<TEnum> where TEnum : struct, Enum
{
    public override bool TryLoad(XmlNode node, SavedAttribute saved, out TEnum value)
    {
        // A missing attribute is parsed as an empty text; IsOptional asks the parser to be silent.
        if (!saved.AsNumber) return BaseEnumFactory<TEnum>.TryParse(node.GetAttrValue(saved.Name, ""), out value, silent: saved.IsOptional);
        bool isNumber = node.TryGetAttrValue(saved.Name, out int number);
        value = (TEnum)Enum.ToObject(typeof(TEnum), number);
        return isNumber;
    }

    /// <summary>
    /// "D" gives the number in decimal, so a member with the number 3 is written as "3".
    /// </summary>
    public override void Save(XmlElement element, SavedAttribute saved, TEnum value) =>
        element.AddAttrValue(saved.Name, saved.AsNumber ? value.ToString("D") : BaseEnumFactory<TEnum>.ConvertToString(value));
}

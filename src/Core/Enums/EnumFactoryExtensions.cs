/*
 * Lets an enumeration value be converted by a call on itself, using the name table of its
 * BaseEnumFactory.
 */
namespace QN.Utils;

public static class EnumFactoryExtensions
{
    /// <inheritdoc cref="BaseEnumFactory{TEnum}.ConvertToString"/>
    public static string ConvertToString<TEnum>(this TEnum value) where TEnum : struct, Enum => BaseEnumFactory<TEnum>.ConvertToString(value);
}

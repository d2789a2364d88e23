/*
 * Writes an enumeration value by its name, or as a number if none fits.
 */
namespace QN.Core.ConfigSerializer;

public sealed class EnumTypeSerializer<TEnum> : SimpleTypeSerializer where TEnum : struct, Enum
{
    public override Type GetSerializerType() => typeof(TEnum);

    public override string? SerializeValue(object? value, string format) => value?.ToString();
}

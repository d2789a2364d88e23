/*
 * Turns attribute text into a member of TEnum; text that cannot be read is logged and becomes the
 * zero value, so reading goes on.
 */
namespace QN.Core.ConfigSerializer;

/// <summary>Reads a member by its exact name or by its number.</summary>
public sealed class EnumTypeParser<TEnum> : SimpleTypeParser where TEnum : struct, Enum
{
    public override Type GetParserType() => typeof(TEnum);

    public override object ParseValue(string text, string format)
    {
        if (text.Length == 0) return default(TEnum);
        try
        {
            // Case matters, and a number is accepted even if no member has it.
            return Enum.Parse<TEnum>(text);
        }
        catch (Exception exception) when (exception is ArgumentException or OverflowException)
        {
            Log.TraceException(new EnumParseException(text, typeof(TEnum), exception));
            return default(TEnum);
        }
    }
}

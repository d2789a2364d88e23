/*
 * Turns config text into a member of TEnum. Empty text quietly gives the member numbered 0, and
 * unreadable text gives the same after a logged EnumParseException, so a bad config value does not
 * stop the parsing here.
 */
namespace Tillory.Context;

/// <summary>Reads a member in any letter case, with or without "_" between its words: "greater_or_equals".</summary>
public sealed class CustomEnumTypeParser<TEnum> : SimpleTypeParser where TEnum : struct, Enum
{
    public override Type GetParserType() => typeof(TEnum);

    public override object ParseValue(string text, string format)
    {
        if (text.Length == 0) return default(TEnum);
        try
        {
            // "greater_or_equals" becomes "greaterorequals", which matches GreaterOrEquals once
            // case is ignored.
            return Enum.Parse<TEnum>(text.Replace("_", ""), ignoreCase: true);
        }
        catch (Exception exception) when (exception is ArgumentException or OverflowException)
        {
            Log.TraceException(new EnumParseException(text, typeof(TEnum), exception));
            return default(TEnum);
        }
    }
}

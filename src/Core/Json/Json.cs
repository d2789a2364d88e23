/*
 * Turns an object tree into JSON text by recursion: Write picks the form by runtime type, and maps
 * and lists call it again for their contents. All of them append to the one StringBuilder that
 * Serialize creates, and the separators rely on its last character. Nothing is kept between calls.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace QN.Utils;

/// <summary>Writes a tree of maps, lists and plain values as compact JSON in plain ASCII.</summary>
public static class Json
{
    public static string Serialize(object? value)
    {
        var json = new StringBuilder();
        Write(json, value);
        return json.ToString();
    }

    private static void Write(StringBuilder json, object? value)
    {
        // The order matters: a string is also an IEnumerable, and so is a map, so both must be
        // caught before the list case.
        switch (value)
        {
            case null:
                json.Append("null");
                break;
            case bool flag:
                json.Append(flag ? "true" : "false");
                break;
            case string text:
                WriteText(json, text);
                break;
            case IDictionary map:
                WriteMap(json, map);
                break;
            case IEnumerable list:
                WriteList(json, list);
                break;
            case sbyte or byte or short or ushort or int or uint or long or ulong or decimal:
            // The condition belongs to float and double alone. NaN and the infinities have no JSON
            // number, so they fall to the default and become quoted text, such as "NaN".
            case float or double when double.IsFinite(Convert.ToDouble(value)):
                json.Append(CultureInfo.InvariantCulture, $"{value}");
                break;
            default:
                WriteText(json, Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
                break;
        }
    }

    private static void WriteMap(StringBuilder json, IDictionary map)
    {
        json.Append('{');
        foreach (DictionaryEntry entry in map)
        {
            // Only before the first entry is the brace last, since a written value ends in a
            // quote, a bracket, a digit or a letter. Keys must be strings; another type fails the
            // cast.
            if (json[^1] != '{') json.Append(',');
            WriteText(json, (string)entry.Key);
            json.Append(':');
            Write(json, entry.Value);
        }
        json.Append('}');
    }

    private static void WriteList(StringBuilder json, IEnumerable list)
    {
        json.Append('[');
        foreach (object? item in list)
        {
            if (json[^1] != '[') json.Append(',');
            Write(json, item);
        }
        json.Append(']');
    }

    private static void WriteText(StringBuilder json, string text)
    {
        json.Append('"');
        foreach (char letter in text)
        {
            switch (letter)
            {
                case '"': json.Append("\\\""); break;
                case '\\': json.Append(@"\\"); break;
                case '\b': json.Append(@"\b"); break;
                case '\f': json.Append(@"\f"); break;
                case '\n': json.Append(@"\n"); break;
                case '\r': json.Append(@"\r"); break;
                case '\t': json.Append(@"\t"); break;
                case >= ' ' and <= '~': json.Append(letter); break;
                default: json.Append($"\\u{(int)letter:x4}"); break;
            }
        }
        json.Append('"');
    }
}

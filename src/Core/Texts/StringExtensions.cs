/*
 * Removes single and double quotes wherever they stand, inside the text as well as around it.
 */
namespace QN.Utils;

public static class StringExtensions
{
    public static string StripQuotes(this string text) => text.Replace("'", "").Replace("\"", "");
}

/*
 * Writes a bool in lower case, where bool.ToString gives "True" or "False".
 */
namespace QN.Utils;

public static class BoolExtensions
{
    public static string ToStringLowerCase(this bool value) => value ? "true" : "false";
}

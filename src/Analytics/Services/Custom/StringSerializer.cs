using System.Globalization;

namespace QN.Analytics.Custom;

public static class StringSerializer
{
    public static string GetInvariantCultureSafeString(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}

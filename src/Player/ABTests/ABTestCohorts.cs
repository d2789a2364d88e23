using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Tillory.Core.Controller;

/// <summary>
/// Shares the players out among the groups of a test. A player's id is made of the device alone, so that the same device is in the same group
/// whenever and wherever it asks. Each test looks at some digits of the id, the cohort, and each group takes some of the cohorts.
/// </summary>
public static class ABTestCohorts
{
    public const int IdLength = 32;

    /// <summary>32 hexadecimal digits, each as likely as any other.</summary>
    public static string MakeId(string deviceId) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)))[..IdLength];

    /// <summary>Null when the player's cohort belongs to no group.</summary>
    public static string? FindGroup(ABTestInfo test, string id)
    {
        if (GetDigits(test, id) is not { } digits) return null;
        if (!TryParse(digits, out int cohort))
        {
            Log.TraceErrorFormat(FarmLogTag.ABTest, "CalculateCurrentTestGroup: wrong cohort value: '{0}'", digits);
            return null;
        }
        int previousMax = 0;
        foreach (ABTestGroupInfo group in test.Groups)
        {
            if (!TryParseCohortValues(group, out int min, out int max)) continue;
            if (cohort >= Math.Max(min, previousMax) && cohort <= max) return group.Name;
            previousMax = max;
        }
        return null;
    }

    private static string? GetDigits(ABTestInfo test, string id)
    {
        int start = test.StartDigit >= 0 ? test.StartDigit : id.Length - test.Length;
        bool isTooShort = test.Length > id.Length - start;
        if (isTooShort) Log.TraceErrorFormat(FarmLogTag.ABTest, "Invalid startDigit: {0}", start);
        return isTooShort || start < 0 || test.Length <= 0 ? null : id.Substring(start, test.Length);
    }

    private static bool TryParseCohortValues(ABTestGroupInfo group, out int min, out int max)
    {
        bool hasMin = TryParse(group.CohortMinValue, out min), hasMax = TryParse(group.CohortMaxValue, out max);
        if (!hasMin) Log.TraceException(new AbTestParseException($"TryParseCohortValues: wrong group cohort min value string format '{group.CohortMinValue}'"));
        if (!hasMax) Log.TraceException(new AbTestParseException($"TryParseCohortValues: wrong group cohort max value string format '{group.CohortMaxValue}'"));
        return hasMin && hasMax;
    }

    private static bool TryParse(string digits, out int value) => int.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out value);
}

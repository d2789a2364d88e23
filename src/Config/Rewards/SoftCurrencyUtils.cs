/*
 * Formats amounts of money with one shared number format, whatever the culture of the device.
 */
using System.Globalization;

namespace Tillory.Common;

/// <summary>Money as the player reads it: "1 234 567".</summary>
public static class SoftCurrencyUtils
{
    public static NumberFormatInfo NumberFormatInfo { get; } = CreateFormat();

    /// <summary>
    /// The 0 in the pattern keeps a digit for an amount of zero, which would otherwise give empty
    /// text.
    /// </summary>
    public static string GetPrettyString(int amount) => amount.ToString("#,0", NumberFormatInfo);

    private static NumberFormatInfo CreateFormat()
    {
        // InvariantInfo is read-only, so only a clone can take another separator.
        var format = (NumberFormatInfo)NumberFormatInfo.InvariantInfo.Clone();
        format.NumberGroupSeparator = " ";
        return format;
    }
}

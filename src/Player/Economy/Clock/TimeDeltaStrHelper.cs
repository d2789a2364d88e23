namespace Tillory.Common;

public static class TimeDeltaStrHelper
{
    /// <summary>"2 d", "36 h", "45 m": how long lives or a booster that an offer holds will last.</summary>
    public static string GetUnlimitedTimeText(TimeDelta time, LocaleController locale, bool noSeparator)
    {
        (float amount, string unit) = time.Hours switch
        {
            >= 24 and var hours when hours % 24 == 0 => (hours / 24, "Days"),
            >= 1 and var hours => (hours, "Hours"),
            _ => (time.Minutes, "Minutes"),
        };
        string unitText = locale.TransFormat("Common.TimeDelta.PrettyShort" + unit, "");
        return locale.TransFormat(noSeparator ? "Common.UnlimitedLivesAmount_NoSpace" : "Common.UnlimitedLivesAmount", (int)MathF.Round(amount), unitText);
    }
}

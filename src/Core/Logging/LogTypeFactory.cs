namespace QN.Utils.Logger;

/// <summary>The texts of <see cref="TraceType"/>. Apart from the other enum factories, since those report to the logger that needs this one to start.</summary>
public static class LogTypeFactory
{
    public static TraceType Parse(string? text) => text switch
    {
        "Assert" => TraceType.Assert,
        "Warning" => TraceType.Warning,
        "Log" => TraceType.Log,
        "Exception" => TraceType.Exception,
        _ => TraceType.Error,
    };

    public static string ConvertToString(this TraceType type) => type switch
    {
        TraceType.Error => "Error",
        TraceType.Assert => "Assert",
        TraceType.Warning => "Warning",
        TraceType.Log => "Log",
        TraceType.Exception => "Exception",
        _ => type.ToString(),
    };
}

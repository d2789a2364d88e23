namespace Tillory.Autotest;

/// <param name="Stacktrace">Empty for what is no exception.</param>
public sealed record LogRecord(TraceType LogType, string Message, string Stacktrace = "");

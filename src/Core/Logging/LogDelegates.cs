namespace QN.Init;

/// <summary>How a library that does not know the logger reports to whoever uses it.</summary>
public delegate void LogCallback(TraceType type, string message);

public delegate void LogFormatCallback(TraceType type, string format, params object?[] arguments);

public delegate void LogExceptionCallback(Exception exception);

namespace QN.Utils.Logger;

/// <summary>The kind of a log record, numbered like <see cref="Tillory.Engine.ConsoleKind"/>.</summary>
public enum TraceType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

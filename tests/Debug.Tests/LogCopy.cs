using QN.Utils.Logger;

namespace Tillory.Tests;

/// <summary>The errors that the game has logged since this was made.</summary>
internal sealed class LogCopy : IExtendedLogger, IDisposable
{
    public LogCopy() => FarmContext.Logger.Add(this);

    public List<string> Errors { get; } = [];

    public void TraceMessage(TraceType type, string message)
    {
        if (type == TraceType.Error) Errors.Add(message);
    }

    public void TraceException(Exception exception, bool important) => Errors.Add(exception.ToString());

    public void Dispose() => FarmContext.Logger.Remove(this);
}

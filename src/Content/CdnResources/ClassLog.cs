using System.Runtime.CompilerServices;

namespace QN.Utils.CdnResourcesDownloadSystem;

/// <summary>Passes on what a class of this system has to tell, with the class and the method before it.</summary>
internal sealed class ClassLog(LogCallback callback, string className)
{
    public void Trace(string message, [CallerMemberName] string method = "") => Write(TraceType.Log, method, message);

    public void Warning(string message, [CallerMemberName] string method = "") => Write(TraceType.Warning, method, message);

    public void Error(string message, [CallerMemberName] string method = "") => Write(TraceType.Error, method, message);

    private void Write(TraceType type, string method, string message) => callback(type, $"Quarnel.{className}.{method}: {message}");
}

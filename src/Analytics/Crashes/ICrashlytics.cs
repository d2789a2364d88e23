namespace QN.CrashlyticsSupport;

/// <summary>The crash service's own client on phones.</summary>
public interface ICrashlytics
{
    /// <summary>Finds out whether the service can be used. Answers on any thread.</summary>
    /// <param name="onReady">True when it can, and what the service says of it.</param>
    void CheckDependencies(bool verbose, Action<bool, string> onReady);

    void Log(string message);
    void LogException(Exception exception);
    void SetUserId(string id);
    void SetCustomKey(string key, string value);
}

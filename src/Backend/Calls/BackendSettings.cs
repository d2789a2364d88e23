namespace QN.Backend;

public static class BackendSettings
{
    /// <summary>A call without an answer by then has failed.</summary>
    public static readonly TimeSpan CallLimit = TimeSpan.FromSeconds(20);
}

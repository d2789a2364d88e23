namespace QN.Utils.Logger;

/// <summary>What a crash report says of the game besides the crash. Some of it can only be asked for on the main thread.</summary>
public readonly record struct ExtendedInfo(
    IReadOnlyDictionary<string, string> IndependentKeyValues,
    IReadOnlyDictionary<string, Func<string>> MainThreadKeyValues)
{
    private static readonly Dictionary<string, Func<string>> NothingToAsk = [];

    public static ExtendedInfo Empty { get; } = new(new Dictionary<string, string>(), NothingToAsk);

    /// <summary>The same with every value at hand. Call it on the main thread.</summary>
    public static ExtendedInfo ApplyMainThreadKeys(ExtendedInfo info)
    {
        var values = new Dictionary<string, string>(info.IndependentKeyValues);
        foreach ((string key, Func<string> getValue) in info.MainThreadKeyValues)
        {
            try
            {
                values.Add(key, getValue());
            }
            catch (Exception exception)
            {
                // The crash reporter itself may be asking, so this must not go through the log.
                EngineConsole.WriteError(exception.ToString());
            }
        }
        return new ExtendedInfo(values, NothingToAsk);
    }
}

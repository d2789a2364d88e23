namespace Tillory.Engine;

/// <summary>The console of the program. Any thread may write to it; listeners are called on that thread.</summary>
public static class EngineConsole
{
    public static event Action<ConsoleRecord>? Written;

    public static void Write(ConsoleKind kind, string tag, string text, EngineObject? context = null) =>
        Write(new ConsoleRecord(kind, tag, text, context));

    public static void WriteError(string text) => Write(ConsoleKind.Error, "", text);

    public static void WriteException(Exception exception, EngineObject? context = null) =>
        Write(new ConsoleRecord(ConsoleKind.Exception, "", exception.ToString(), context, exception));

    private static void Write(ConsoleRecord record)
    {
        TextWriter output = record.Kind is ConsoleKind.Log or ConsoleKind.Warning ? Console.Out : Console.Error;
        try
        {
            output.WriteLine(WithoutControls(record.ToString()));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The output may go to a file on a full disk. Whoever writes here is often busy with that very trouble.
        }
        Written?.Invoke(record);
    }

    /// <summary>
    /// What can be read of a text. Servers' texts are logged too, and control characters in them could make the terminal that shows them change its
    /// title, or type something.
    /// </summary>
    public static string WithoutControls(string text) =>
        text.Any(IsControl) ? string.Concat(text.Select(static letter => IsControl(letter) ? '?' : letter)) : text;

    private static bool IsControl(char letter) => char.IsControl(letter) && letter is not ('\n' or '\r' or '\t');
}

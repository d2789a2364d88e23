namespace Tillory.Engine;

/// <summary>The text that was copied last, here or in another program.</summary>
public static class Clipboard
{
    private static string _text = "";

    /// <summary>How a host reads and writes that of the system. Without one the text stays in the game.</summary>
    public static (Func<string> Read, Action<string> Write)? Host { get; set; }

    public static string Text
    {
        get => Host?.Read() ?? _text;
        set
        {
            _text = value;
            Host?.Write(value);
        }
    }
}

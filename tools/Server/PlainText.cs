namespace Tillory.Server;

/// <summary>
/// What can be read of a stranger's text. Any page in a browser can ask for a path, and the terminal that shows it obeys control characters.
/// </summary>
internal static class PlainText
{
    public static string Of(string text) =>
        string.Concat(text.ReplaceLineEndings("\n").Select(static letter => char.IsControl(letter) && letter != '\n' ? '?' : letter));

    public static string InOneLine(string text) => Of(text).Replace('\n', '?');
}

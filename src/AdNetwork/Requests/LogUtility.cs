namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>For texts that are longer than what logs keep of one record.</summary>
internal static class LogUtility
{
    private const int MaxLines = 390;

    private static int MaxLength => OperatingSystem.IsAndroid() ? 800 : 15_000;

    /// <summary>Logs the text in several records, cut between its lines. It ends before a line that is too long for one.</summary>
    public static void LogWithoutTruncation(this AdCommonSettings common, TraceType type, string header, string text)
    {
        List<string> parts = [];
        string[] lines = text.Split('\n');
        for (int start = 0, end = 0; start < lines.Length; start = end)
        {
            for (int length = 0; end < lines.Length && end - start < MaxLines && (length += lines[end].Length) <= MaxLength;) end++;
            if (end == start) break;
            parts.Add(string.Join('\n', lines[start..end]));
        }
        foreach ((int index, string part) in parts.Index()) common.LogFormatCallback(type, "{0} ({1}/{2}):\n{3}", [header, index + 1, parts.Count, part]);
    }
}

using System.Text.Json;

namespace Tillory.Server.Events;

/// <summary>What the collected events say of the levels.</summary>
public static class EventReport
{
    private static readonly (string Event, int Column)[] Columns = [("level_start", 0), ("level_won", 1), ("level_losed", 2), ("level_quit", 3)];

    public static string FileIn(string folder) => Path.Combine(folder, "events.jsonl");

    public static IEnumerable<ToldEvent> Read(string folder)
    {
        string file = FileIn(folder);
        if (!File.Exists(file)) yield break;
        foreach (string line in File.ReadLines(file))
            if (TryRead(line) is { } told) yield return told;
    }

    /// <summary>Starts, wins, losses and quits of each level. Where these are fewer than the starts, the game was closed in the middle.</summary>
    public static IReadOnlyDictionary<string, int[]> CountLevels(string folder)
    {
        var levels = new SortedDictionary<string, int[]>(StringComparer.Ordinal);
        foreach (ToldEvent told in Read(folder))
        {
            int column = Array.Find(Columns, column => column.Event == told.EventName) is { Event: not null } found ? found.Column : -1;
            if (column < 0) continue;
            string level = $"{told.EventProperties.GetValueOrDefault("farm_name")} {told.EventProperties.GetValueOrDefault("level_number"),3}";
            if (!levels.TryGetValue(level, out int[]? counts)) levels[level] = counts = new int[4];
            counts[column]++;
        }
        return levels;
    }

    public static void Print(string folder)
    {
        Console.WriteLine("level              starts    won   lost   quit");
        foreach ((string level, int[] counts) in CountLevels(folder))
            Console.WriteLine($"{PlainText.InOneLine(level),-16}{string.Concat(counts.Select(static count => $"{count,7}"))}");
    }

    // The last line may be half there when the server was killed.
    private static ToldEvent? TryRead(string line)
    {
        try
        {
            return JsonSerializer.Deserialize<ToldEvent>(line);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

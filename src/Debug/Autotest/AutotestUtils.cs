using System.Text.Json.Nodes;

namespace Tillory.Autotest;

/// <summary>Small things that all of the test player needs.</summary>
internal static class AutotestUtils
{
    private const int LongestWait = 120_000;

    /// <summary>An object whose members are all texts, in this order.</summary>
    public static string ToFlatJson(IEnumerable<(string Key, string Value)> pairs)
    {
        ArgumentNullException.ThrowIfNull(pairs);
        return new JsonObject(pairs.Select(static pair => KeyValuePair.Create(pair.Key, (JsonNode?)pair.Value))).ToJsonString();
    }

    /// <summary>The number of a level, counted on behind the last farm.</summary>
    public static int NumberOf(LevelId level, ProgressController progress) =>
        level.IsRegular ? level.GlobalIndex : progress.NextRegularLevelId.GlobalIndex + progress.EndlessTotalLevelIndex;

    /// <summary>Looks once a frame. What never comes ends the test instead of holding it up.</summary>
    public static async Task WaitFor(string what, Func<bool> isThere)
    {
        long end = Environment.TickCount64 + LongestWait;
        await Frames.Until(() => isThere() || Environment.TickCount64 > end);
        if (!isThere()) throw new AutotestException($"{what} did not come within {LongestWait / 1000} seconds.");
    }
}

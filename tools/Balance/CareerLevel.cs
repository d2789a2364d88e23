using System.Globalization;

namespace Tillory.Balance;

/// <summary>One level of a real campaign, as the town feels it: how long it took, what it paid, and what the player then spent on the kitchen.</summary>
public readonly record struct CareerLevel(bool IsWon, int Seconds, int Earned, int Spent)
{
    /// <summary>What one player's way through all farms was. "Balance career PLAYER SEED" records it anew.</summary>
    public static CareerLevel[] Load(string player) =>
        [.. File.ReadLines(PathOf(player)).Where(static line => line.Length > 0 && line[0] != '#').Select(Parse)];

    /// <summary>Lets a player go through all farms and writes down each level.</summary>
    public static void Record(Habits habits, int seed)
    {
        var lines = new List<string>
        {
            $"# All levels of a {habits.Name} player, recorded with \"Balance career {habits.Name} {seed}\".",
            "# won seconds earned spent",
        };
        using var campaign = new Campaign(habits, seed);
        int? soft = null;
        foreach (Play play in campaign.RunAll(Crowd.MaxTries))
        {
            int spent = soft is { } left ? left - (play.Soft - campaign.LastPay) : 0;
            // Whoever has tried often enough is helped over the level.
            bool isPassed = play.IsWon || play.Tries >= Crowd.MaxTries;
            lines.Add(string.Create(CultureInfo.InvariantCulture, $"{(isPassed ? 1 : 0)} {play.Seconds:0} {campaign.LastPay} {Math.Max(0, spent)}"));
            soft = play.Soft;
        }
        File.WriteAllLines(PathOf(habits.Name), lines);
    }

    private static string PathOf(string player) => Path.Combine(Campaign.Folder("tools"), "Balance", "careers", player + ".txt");

    private static CareerLevel Parse(string line)
    {
        int[] numbers = [.. line.Split(' ').Select(static number => int.Parse(number, CultureInfo.InvariantCulture))];
        return new CareerLevel(numbers[0] == 1, numbers[1], numbers[2], numbers[3]);
    }
}

namespace Tillory.Balance;

/// <summary>What has to be true of every farm, however its levels are balanced.</summary>
public static class Fairness
{
    private const int Days = 96, Weeks = 4;

    /// <summary>False when one dish is enough for a level, or an upgrade for nothing.</summary>
    public static bool Tell(string farm)
    {
        int levels = Tables.Of(farm).Plans.Count;
        bool isFair = true;
        foreach (string win in FindOneDishWins(farm, levels))
        {
            isFair = false;
            Console.WriteLine(win);
        }
        foreach ((string upgrade, Worth worth) in WeighUpgrades(farm, levels))
        {
            isFair &= worth.IsAnything;
            string verdict = worth.IsAnything ? "" : "  IS WORTH NOTHING";
            Console.WriteLine($"{upgrade,-20} wins {worth.WinsWithout,3} -> {worth.Wins,3}, earns {worth.PointsWithout,6} -> {worth.Points,6}{verdict}");
        }
        return isFair;
    }

    /// <summary>Whether levels can be won by making only one of their dishes. Every dish is tried.</summary>
    private static IEnumerable<string> FindOneDishWins(string farm, int levels)
    {
        using var campaign = new Campaign(Habits.Good, 1);
        campaign.PlayOnce(new LevelId(farm, 0), 1);
        for (int level = 0; level < levels; level++)
        {
            var id = new LevelId(farm, level);
            foreach (string food in GameState.Instance.FarmController.GetLevelInfoById(id)!.Orders
                .SelectMany(static order => order.Foods)
                .Select(static food => food.BaseFoodName)
                .Distinct())
            {
                if (campaign.PlayOnce(id, 1, serving: food).IsWon) yield return $"Level {level + 1} is won with nothing but {food}";
            }
        }
    }

    /// <summary>What each upgrade is worth: the same days with and without it.</summary>
    private static IEnumerable<(string Upgrade, Worth Worth)> WeighUpgrades(string farm, int levels)
    {
        string[] upgrades;
        using (var campaign = new Campaign(Habits.Casual, 1))
        {
            campaign.PlayOnce(new LevelId(farm, 0), 1);
            upgrades = [.. GameState.Instance.UpgradesController.GetUpgradableUpgradeNames(farm)];
        }
        var weeks = from upgrade in upgrades from week in Enumerable.Range(0, Weeks) select (Upgrade: upgrade, Week: week);
        return from answer in Crowd.AskAll(weeks, week => ["weigh", farm, week.Upgrade, $"{week.Week}", $"{levels}"])
               group Worth.Read(answer.Lines[0]) by answer.Question.Upgrade into worths
               select (worths.Key, worths.Aggregate(static (sum, worth) => sum + worth));
    }

    /// <summary>Plays in the levels where an upgrade is needed most: the hard ones, from the one on that brings the last of it.</summary>
    public static Worth Weigh(string farm, string upgrade, int week, int levels)
    {
        using var campaign = new Campaign(Habits.Casual, 1);
        campaign.PlayOnce(new LevelId(farm, 0), 1);
        int first = GameState.Instance.UpgradesController.GetUpgradeInfo(farm, upgrade)!.Levels[^1].RecommendLevel;
        LevelId[] hard = [.. Enumerable.Range(first, levels - first)
            .Select(level => new LevelId(farm, level))
            .Where(static id => GameState.Instance.FarmController.GetLevelInfoById(id)!.DifficultyGrade != LevelDifficultyGrade.Normal)];
        var worth = new Worth();
        for (int day = week * Days; day < (week + 1) * Days; day++)
        {
            int wins = campaign.PlayOnce(hard[day % hard.Length], day).IsWon ? 1 : 0, points = campaign.LastPoints;
            int winsWithout = campaign.PlayOnce(hard[day % hard.Length], day, without: upgrade).IsWon ? 1 : 0;
            worth += new Worth(wins, winsWithout, points, campaign.LastPoints);
        }
        return worth;
    }
}

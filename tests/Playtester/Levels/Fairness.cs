using Tillory.Common;
using Tillory.Core.State;

namespace Tillory.Playtester.Levels;

/// <summary>What has to be true of every farm, however its levels are balanced.</summary>
public static class Fairness
{
    private const int Days = 24;

    /// <summary>Whether levels can be won by making only one of their dishes. Every dish is tried.</summary>
    public static IEnumerable<string> FindOneDishWins(string farm, int levels)
    {
        using var campaign = new Campaign(Habits.Good, 1);
        campaign.PlayOnce(new LevelId(farm, 0), 1);
        for (int level = 0; level < levels; level++)
        {
            var id = new LevelId(farm, level);
            foreach (string food in GameState.Instance.FarmController.GetLevelInfoById(id)!.Orders.SelectMany(static order => order.Foods).Select(static food => food.BaseFoodName).Distinct())
                if (campaign.PlayOnce(id, 1, serving: food).IsWon) yield return $"Level {level + 1} is won with nothing but {food}";
        }
    }

    /// <summary>What upgrades are worth: the same days with and without them, in the levels from the one on that brings the last of them.</summary>
    public static IEnumerable<(string Upgrade, int Wins, int WinsWithout, int Points, int PointsWithout)> WeighUpgrades(string farm, int levels)
    {
        using var campaign = new Campaign(Habits.Casual, 1);
        campaign.PlayOnce(new LevelId(farm, 0), 1);
        foreach (string upgrade in GameState.Instance.UpgradesController.GetUpgradableUpgradeNames(farm))
        {
            int wins = 0, winsWithout = 0, points = 0, pointsWithout = 0;
            int first = GameState.Instance.UpgradesController.GetUpgradeInfo(farm, upgrade)!.Levels[^1].UnlockLevel;
            for (int day = 0; day < Days; day++)
            {
                var id = new LevelId(farm, first + day % (levels - first));
                if (campaign.PlayOnce(id, day).IsWon) wins++;
                points += campaign.LastPoints;
                if (campaign.PlayOnce(id, day, without: upgrade).IsWon) winsWithout++;
                pointsWithout += campaign.LastPoints;
            }
            yield return (upgrade, wins, winsWithout, points, pointsWithout);
        }
    }
}

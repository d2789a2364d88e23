namespace Tillory.Balance;

/// <summary>Sets the goals of a farm to what players reach.</summary>
internal static class Goals
{
    // The first levels are for everybody: their goals stay this far below what the slowest reach.
    private const int EasyLevels = 6;
    private const float EasyShare = .7f;
    private const int ToSpare = 2;

    /// <summary>So many of a hundred beginners win a normal level at the first try: it must not be a wall for them.</summary>
    private const int BeginnersWanted = 50;

    // Other players than those of the table of wins, so that it does not praise itself.
    private const int FirstSeed = 1001;

    public static bool Measure(string farm, int seeds)
    {
        if (!Tables.BuildContent()) return false;
        LevelTable table = Tables.Of(farm);
        var errors = new List<string>();
        ILookup<string, Play> all = Crowd.Run([Habits.Casual, Habits.Beginner], farm, table.Plans.Count, Enumerable.Range(FirstSeed, seeds), errors);
        ILookup<int, Play> plays = FirstTries(Habits.Casual), beginners = FirstTries(Habits.Beginner);
        using var again = new Campaign(Habits.Casual, 1);
        again.PlayOnce(new LevelId(farm, 0), 1);
        HashSet<int> lessons = [.. GameState.Instance.FarmController.GetUpgradeInfos(farm)!.Select(static upgrade => upgrade.UnlockLevel)];
        foreach (LevelPlan plan in table.Plans)
        {
            int level = plan.Number - 1;
            // A lesson brings a guest who does not come again: whoever has lost must be able to win without.
            int most = lessons.Contains(level) ? ReachAgain(again, new LevelId(farm, level), plan.Grade) : int.MaxValue;
            SetGoal(plan, [.. plays[level]], plan.Grade == LevelDifficultyGrade.Normal ? Math.Min(most, ReachedBy(beginners[level])) : most);
        }
        table.Save();
        foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
        return Tables.BuildContent();

        ILookup<int, Play> FirstTries(Habits habits) => all[habits.Name].Where(static play => play.Tries == 1).ToLookup(static play => play.Level);
    }

    /// <summary>What enough beginners reach.</summary>
    private static int ReachedBy(IEnumerable<Play> beginners)
    {
        int[] reached = [.. beginners.Select(static play => play.IsBroken ? 0 : play.Progress).OrderDescending()];
        return reached.ElementAtOrDefault(reached.Length * BeginnersWanted / 100);
    }

    /// <summary>What as many of ten tries reach as should win.</summary>
    private static int ReachAgain(Campaign campaign, LevelId level, LevelDifficultyGrade grade) =>
        Enumerable.Range(1, 10).Select(seed => campaign.PlayOnce(level, seed).Progress).Order().ElementAt((100 - WinsWanted(grade)) / 10);

    private static void SetGoal(LevelPlan plan, Play[] plays, int most)
    {
        int[] reached = [.. plays.Where(static play => !play.IsBroken).Select(static play => play.Progress).Order()];
        if (reached.Length == 0) return;
        int step = plan.Goal == LevelTarget.Points ? 5 : 1, easy = (int)(reached[0] * EasyShare) / step * step;
        most = Math.Max(easy, Math.Min(most / step * step, Math.Min(reached[^1], plan.Most - ToSpare ?? int.MaxValue)));
        plan.GoalCount = plan.Number <= EasyLevels
            ? easy
            : Enumerable.Range(easy / step, (most - easy) / step + 1).Reverse().Select(count => count * step).MinBy(DistanceOf);
        Console.WriteLine($"{plan.Number,3} {100 - 100 * reached.Length / plays.Length,3} % break the rule; the others reach {reached[0]} to {reached[^1]}");

        // Whoever breaks the rule has lost already; the goal only decides about the others.
        int DistanceOf(int goal) => Math.Abs(100 * reached.Count(progress => progress >= goal) / plays.Length - WinsWanted(plan.Grade));
    }

    /// <summary>How many of a hundred first tries a casual player should win.</summary>
    private static int WinsWanted(LevelDifficultyGrade grade) => grade switch
    {
        LevelDifficultyGrade.Superhard => 55,
        LevelDifficultyGrade.Hard => 71,
        _ => 90,
    };
}

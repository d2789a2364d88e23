using System.Globalization;

namespace Tillory.Balance;

/// <summary>How players fare on the roads of wins in a row.</summary>
public static class Roads
{
    /// <summary>The most levels that somebody plays while a road is open.</summary>
    private const int MostLevels = 60;

    /// <summary>So many of a hundred beginners may miss the goal of the first level, and so many more on each level after it.</summary>
    private const int HundredthsThatFail = 1, MoreEachLevel = 1;

    private const int ToSpare = 2;

    private static readonly Habits[] Players = [Habits.Casual, Habits.Beginner];

    /// <summary>Lets one player walk a road in the form of each of these days, and writes down every level.</summary>
    public static void Walk(int road, Habits player, int first, int count)
    {
        using var campaign = new Campaign(player, 1);
        for (int seed = first; seed < first + count; seed++)
        {
            foreach (Play play in campaign.Walk(road, seed, MostLevels)) Console.WriteLine(Crowd.Write(play));
            Console.WriteLine("end");
        }
        foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error.ReplaceLineEndings(" "));
    }

    /// <summary>Lets one player try each level of a road, and writes down how that went.</summary>
    public static void Try(int road, Habits player, int levels, int count)
    {
        using var campaign = new Campaign(player, 1);
        for (int level = 0; level < levels; level++)
            for (int seed = 1001; seed <= 1000 + count; seed++) Console.WriteLine(Crowd.Write(campaign.PlayRoadLevel(road, level, seed)));
        foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error.ReplaceLineEndings(" "));
    }

    /// <summary>
    /// Sets each goal to what enough beginners reach. The danger for the others comes from the rules: a goal that were hard for them would be a wall
    /// for beginners.
    /// </summary>
    /// <param name="only">The road that is measured. Null for all.</param>
    public static bool Measure(int count, int? only)
    {
        if (!Tables.BuildContent()) return false;
        RoadTable table = Tables.OfRoads();
        var errors = new List<string>();
        var questions = from road in only is { } one ? [one] : Enumerable.Range(0, table.Roads.Count)
                        from player in Players
                        select (Road: road, Player: player.Name);
        var plays = Crowd.AskAll(questions, ask => ["try", Text(ask.Road), ask.Player, Text(table.Roads[ask.Road].Levels.Count), Text(count)])
            .ToDictionary(static answer => answer.Question, answer => Read([.. answer.Lines, "end"], errors)[0].ToLookup(static play => play.Level));
        foreach (int road in plays.Keys.Select(static key => key.Road).Distinct().Order())
        {
            Console.WriteLine(table.Roads[road].Name);
            foreach ((LevelPlan plan, _) in table.Roads[road].Levels)
            {
                int[] Reached(Habits player) =>
                    [.. plays[(road, player.Name)][plan.Number - 1].Select(static play => play.IsBroken ? -1 : play.Progress).Order()];
                int[] beginner = Reached(Habits.Beginner), casual = Reached(Habits.Casual);
                int[] whole = [.. beginner.Where(static reached => reached >= 0)];
                int step = plan.Goal == LevelTarget.Points ? 5 : 1;
                int goal = whole[whole.Length * (HundredthsThatFail + MoreEachLevel * plan.Number) / 100];
                plan.GoalCount = Math.Max(step, Math.Min(goal, plan.Most - ToSpare ?? int.MaxValue) / step * step);
                int WinsOf(int[] reached) => 100 * reached.Count(progress => progress >= plan.GoalCount) / reached.Length;
                Console.WriteLine($"  {plan.Number} {plan.Goal} {plan.GoalCount}: "
                    + $"a casual player wins {WinsOf(casual)}, a beginner {WinsOf(beginner)} of a hundred");
            }
        }
        table.Save();
        foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
        return errors.Count == 0 && Tables.BuildContent();
    }

    /// <summary>Tells how often each road is walked to its end, and what its levels pay.</summary>
    /// <inheritdoc cref="Measure"/>
    public static bool Tell(int seeds, int? only)
    {
        const int Batch = 10;
        RoadTable table = Tables.OfRoads();
        var questions = from road in only is { } one ? [one] : Enumerable.Range(0, table.Roads.Count)
                        from player in Players
                        from batch in Enumerable.Range(0, (seeds + Batch - 1) / Batch)
                        select (Road: road, Player: player.Name, First: batch * Batch + 1, Count: Math.Min(Batch, seeds - batch * Batch));
        var errors = new List<string>();
        var walks = Crowd.AskAll(questions, static ask => ["walk", Text(ask.Road), ask.Player, Text(ask.First), Text(ask.Count)])
            .ToLookup(static answer => (answer.Question.Road, answer.Question.Player), answer => Read(answer.Lines, errors));
        Console.WriteLine("road       player    first go  in the end   wins of each level, of a hundred           money");
        foreach (IGrouping<(int Road, string Player), List<Play[]>> group in walks.OrderBy(static group => group.Key))
        {
            Play[][] all = [.. group.SelectMany(static walk => walk)];
            int levels = table.Roads[group.Key.Road].Levels.Count;
            bool IsDone(Play[] walk) => walk[^1].IsWon && walk[^1].Level == levels - 1;
            string wins = string.Join(' ', all.SelectMany(static walk => walk).GroupBy(static play => play.Level).OrderBy(static plays => plays.Key)
                .Select(static plays => $"{100 * plays.Count(static play => play.IsWon) / plays.Count(),3}"));
            Console.WriteLine($"{table.Roads[group.Key.Road].Name,-9}  {group.Key.Player,-8}  "
                + $"{100 * all.Count(walk => IsDone(walk) && walk[^1].Tries == 1) / all.Length,6} %  "
                + $"{100 * all.Count(IsDone) / all.Length,8} %   {wins}  {all.SelectMany(static walk => walk).Average(static play => play.Soft),6:0}");
        }
        foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
        return errors.Count == 0;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The levels of each walk.</summary>
    private static List<Play[]> Read(string[] lines, List<string> errors)
    {
        var walks = new List<Play[]>();
        var walk = new List<Play>();
        foreach (string line in lines)
        {
            if (line == "end")
            {
                walks.Add([.. walk]);
                walk.Clear();
            }
            else if (Crowd.Read(line) is { } play)
            {
                walk.Add(play);
            }
            else
            {
                errors.Add(line);
            }
        }
        return walks;
    }
}

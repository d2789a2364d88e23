namespace Tillory.Balance;

/// <summary>Tells how often each level is won, and by whom.</summary>
internal static class Wins
{
    /// <param name="more">What "Balance play" is told beside the rest.</param>
    public static bool Tell(string farm, int seeds, string[] more)
    {
        var errors = new List<string>();
        int levels = farm == Journey.AllFarms ? int.MaxValue : Tables.Of(farm).Plans.Count;
        ILookup<string, Play> plays = Crowd.Run(Habits.All, farm, levels, Enumerable.Range(1, seeds), errors, more);
        foreach (string played in plays.SelectMany(static all => all).Select(static play => play.Farm).Distinct())
        {
            var here = Habits.All.ToDictionary(static player => player.Name,
                player => plays[player.Name].Where(play => play.Farm == played && play.Tries == 1).ToList());
            TellLevels(Tables.Of(played), here);
            TellGrades(Tables.Of(played), here);
        }
        foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
        return errors.Count == 0;
    }

    private static void TellLevels(LevelTable table, Dictionary<string, List<Play>> plays)
    {
        Console.WriteLine("level  grade      beginner  casual  good   seconds        money");
        foreach (LevelPlan plan in table.Plans)
        {
            List<Play> Of(string player) => plays[player].FindAll(play => play.Level == plan.Number - 1);
            string WinsOf(string player) => Of(player) is { Count: > 0 } all ? $"{100 * all.Count(static play => play.IsWon) / all.Count} %" : "-";
            List<Play> casual = Of("casual");
            string seconds = casual.Count == 0 ? "-" : $"{casual.Min(static play => play.Seconds):0} to {casual.Max(static play => play.Seconds):0}";
            double money = casual.Count == 0 ? 0 : casual.Average(static play => play.Soft);
            Console.WriteLine($"{plan.Number,5}  {plan.Grade,-9}  {WinsOf("beginner"),8}  {WinsOf("casual"),6}  {WinsOf("good"),5}  "
                + $"{seconds,-12}  {money,6:0}");
        }
    }

    private static void TellGrades(LevelTable table, Dictionary<string, List<Play>> plays)
    {
        foreach (LevelDifficultyGrade? grade in (LevelDifficultyGrade?[])[.. Enum.GetValues<LevelDifficultyGrade>(), null])
        {
            HashSet<int> levels = [.. table.Plans.Where(plan => plan.Grade == grade || grade == null).Select(static plan => plan.Number - 1)];
            if (!plays["casual"].Exists(play => levels.Contains(play.Level))) continue;
            Console.WriteLine($"{grade?.ToString() ?? "All"}: a casual player wins {WinsOf("casual"):0} of a hundred first tries, "
                + $"a beginner {WinsOf("beginner"):0}");

            double WinsOf(string player)
            {
                List<Play> all = plays[player].FindAll(play => levels.Contains(play.Level));
                return 100.0 * all.Count(static play => play.IsWon) / all.Count;
            }
        }
    }
}

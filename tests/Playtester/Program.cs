using System.Globalization;
using Tillory.Common;
using Tillory.Playtester;
using Tillory.Playtester.Levels;

const string Usage = """
    Playtester levels FARM           makes the levels of a farm from its table
    Playtester measure FARM [SEEDS]  lets players go through the farm and sets each goal to what suits the level's grade
    Playtester table FARM [SEEDS]    tells how often each level is won
    Playtester play FARM PLAYER SEED LEVELS TRIES
    """;
switch (args)
{
    case ["levels", var farm]:
        new LevelTable(farm).Save();
        return 0;
    case ["measure", var farm, .. var rest]:
        Measure(new LevelTable(farm), farm, Seeds(rest, 20));
        return 0;
    case ["table", var farm, .. var rest]:
        return Tell(new LevelTable(farm), farm, Seeds(rest, 100)) ? 0 : 1;
    case ["play", var farm, var player, var seed, var levels, var tries]:
        using (var campaign = new Campaign(Habits.All.First(habits => habits.Name == player), Number(seed)))
        {
            foreach (Play play in campaign.Run(farm, Number(levels), Number(tries))) Console.WriteLine(Crowd.Write(play));
            foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error.ReplaceLineEndings(" "));
        }
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static int Seeds(string[] rest, int usual) => rest.Length > 0 ? Number(rest[0]) : usual;

// How many of a hundred first tries a casual player should win.
static int WinsWanted(LevelDifficultyGrade grade) => grade switch
{
    LevelDifficultyGrade.Superhard => 52,
    LevelDifficultyGrade.Hard => 70,
    _ => 92,
};

static void Measure(LevelTable table, string farm, int seeds)
{
    var errors = new List<string>();
    // Other players than those of the table, so that it does not praise itself.
    ILookup<int, Play> plays = Crowd.Run(Habits.Casual, farm, table.Plans.Count, 1, Enumerable.Range(1001, seeds), errors).Where(static play => play.Tries == 1).ToLookup(static play => play.Level);
    foreach (LevelPlan plan in table.Plans)
    {
        int[] reached = [.. plays[plan.Number - 1].Select(static play => play.Progress).Order()];
        if (reached.Length == 0) continue;
        int count = reached[Math.Min(reached.Length - 1, reached.Length * (100 - WinsWanted(plan.Grade)) / 100)];
        plan.GoalCount = plan.Goal == LevelTarget.Points ? count / 5 * 5 : count;
    }
    table.Save();
    foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
}

static bool Tell(LevelTable table, string farm, int seeds)
{
    var errors = new List<string>();
    var plays = Habits.All.ToDictionary(static habits => habits.Name, habits => Crowd.Run(habits, farm, table.Plans.Count, 5, Enumerable.Range(1, seeds), errors));
    Console.WriteLine("level  grade      beginner  casual  good   seconds        money");
    foreach (LevelPlan plan in table.Plans)
    {
        Play[] Of(string player) => [.. plays[player].Where(play => play.Level == plan.Number - 1 && play.Tries == 1)];
        string Wins(string player) => Of(player) is { Length: > 0 } all ? $"{100 * all.Count(static play => play.IsWon) / all.Length} %" : "-";
        Play[] casual = Of("casual");
        string seconds = casual.Length == 0 ? "-" : $"{casual.Min(static play => play.Seconds):0} to {casual.Max(static play => play.Seconds):0}";
        Console.WriteLine($"{plan.Number,5}  {plan.Grade,-9}  {Wins("beginner"),8}  {Wins("casual"),6}  {Wins("good"),5}  {seconds,-12}  {(casual.Length == 0 ? 0 : casual.Average(static play => play.Soft)),6:0}");
    }
    foreach (LevelDifficultyGrade grade in Enum.GetValues<LevelDifficultyGrade>())
    {
        HashSet<int> levels = [.. table.Plans.Where(plan => plan.Grade == grade).Select(static plan => plan.Number - 1)];
        Play[] first = [.. plays["casual"].Where(play => play.Tries == 1 && levels.Contains(play.Level))];
        if (first.Length > 0) Console.WriteLine($"{grade}: {100.0 * first.Count(static play => play.IsWon) / first.Length:0.0} % of a casual player's first tries are won");
    }
    foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
    return errors.Count == 0;
}

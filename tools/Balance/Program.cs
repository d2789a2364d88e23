using System.Globalization;

const string Usage = """
    Balance measure FARM [SEEDS]     lets players go through the farm and sets each goal to what suits the level's grade
    Balance measure Roads [SEEDS]    does the same for the roads of wins in a row
    Balance table FARM [SEEDS]       tells how often each level is won
    Balance table all [SEEDS] [town] the same for players who come through all farms, and who pay for their town too
    Balance roads [SEEDS] [ROAD]     tells how often each road of wins in a row is walked, and what its levels pay
    Balance films [SEEDS]            tells how much more a player earns who watches every film
    Balance year                     opens the menu once a day for a year, and tells what it shows by itself
    Balance all PLAYER SEED          goes through all farms, closes the game in between, and tells every error
    Balance self [FIRST] [LEVELS]    lets the game test itself, from this level of all farms on, and tells what a local server heard of it
    Balance fair FARM                tells which levels can be won with one dish alone, and what each upgrade is worth
    Balance listen FARM FILE         plays for ten minutes, writes down what is heard, and tells how loud it is
    Balance town PLAYER SEED         lives three weeks in a town and tells how it went
    Balance career PLAYER SEED       records the levels that such players bring to their towns
    Balance probe FARM LEVEL PLAYER  tells how one level goes, thirty times
    The others start these, one for each player and upgrade:
    Balance play FARM PLAYER SEED LEVELS TRIES [town]
    Balance weigh FARM UPGRADE WEEK LEVELS
    Balance walk ROAD PLAYER FIRST COUNT
    Balance try ROAD PLAYER LEVELS COUNT
    """;
// The first levels are for everybody: their goals stay this far below what the slowest reach.
const int EasyLevels = 6, MaxTries = 5, ToSpare = 2;
const float EasyShare = .7f;
const string AllFarms = "all";

switch (args)
{
    case ["measure", "Roads", .. var rest]:
        return BuildContent() && Roads.Measure(OpenRoads(), Seeds(rest, 20), rest.Length > 1 ? Number(rest[1]) - 1 : null) && BuildContent() ? 0 : 1;
    case ["measure", var farm, .. var rest]:
        return Measure(farm, Seeds(rest, 20)) ? 0 : 1;
    case ["table", var farm, .. var rest]:
        return TellTables(farm, Seeds(rest, 100), [.. rest.Skip(1)]) ? 0 : 1;
    case ["roads", .. var rest]:
        return Roads.Tell(OpenRoads(), Seeds(rest, 100), rest.Length > 1 ? Number(rest[1]) - 1 : null) ? 0 : 1;
    case ["try", var road, var player, var levels, var count]:
        Roads.Try(Number(road), player, Number(levels), Number(count));
        return 0;
    case ["walk", var road, var player, var first, var count]:
        Roads.Walk(Number(road), player, Number(first), Number(count));
        return 0;
    case ["self", .. var rest]:
        return SelfTest.Run(rest.Length > 0 ? Number(rest[0]) - 1 : 0, rest.Length > 1 ? Number(rest[1]) : int.MaxValue) ? 0 : 1;
    case ["fair", var farm]:
        return TellFairness(farm, TableOf(farm).Plans.Count) ? 0 : 1;
    case ["weigh", var farm, var upgrade, var week, var levels]:
        Console.WriteLine(Fairness.Weigh(farm, upgrade, Number(week), Number(levels)).Write());
        return 0;
    case ["listen", var farm, var file]:
        Listen(farm, file);
        return 0;
    case ["probe", var farm, var number, var player]:
        Probe(new LevelId(farm, Number(number) - 1), player);
        return 0;
    case ["town", var player, var seed]:
        using (var life = new TownLife(player, Number(seed)))
        {
            life.Live();
            Console.WriteLine($"{player} {seed}: {life.Report}");
            foreach ((string error, int count) in life.Report.Errors.CountBy(static error => error).Take(20)) Console.WriteLine($"{count} x {error}");
            return life.Report.Errors.Count == 0 ? 0 : 1;
        }
    case ["career", var player, var seed]:
        CareerLevel.Record(Habits.All.First(habits => habits.Name == player), Number(seed));
        return 0;
    case ["films", .. var rest]:
        return Cinema.Tell(Seeds(rest, 6)) ? 0 : 1;
    case ["year"]:
        using (var year = new MenuYear()) return year.Live() ? 0 : 1;
    case ["all", var player, var seed]:
        using (var campaign = new Campaign(Habits.All.First(habits => habits.Name == player), Number(seed)))
        {
            Play[] all = [.. campaign.RunAll(MaxTries)];
            Console.WriteLine($"{all.Length} levels played, {all.Count(static play => play.IsWon)} won, {campaign.Errors.Count} errors");
            foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error);
            return campaign.Errors.Count == 0 ? 0 : 1;
        }
    case ["play", var farm, var player, var seed, var levels, var tries, .. var more]:
        using (var campaign = new Campaign(Habits.All.First(habits => habits.Name == player), Number(seed))
            { BetweenLevels = more is ["town"] ? CareForTown(Number(seed)) : null })
        {
            foreach (Play play in campaign.Run(farm == AllFarms ? "" : farm, Number(levels), Number(tries))) Console.WriteLine(Crowd.Write(play));
            foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error.ReplaceLineEndings(" "));
        }
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static int Seeds(string[] rest, int usual) => rest.Length > 0 ? Number(rest[0]) : usual;

static LevelTable TableOf(string farm) => new(Path.Combine(Campaign.Folder("assets"), "levels", farm + ".txt"), new Problems(Campaign.Folder("assets")));

static RoadTable OpenRoads() =>
    new(Path.Combine(Campaign.Folder("assets"), "levels", RoadTable.FileName), new Problems(Campaign.Folder("assets")));

// The players take what lies there: the levels must be those of the table.
static bool BuildContent()
{
    var build = new ContentBuild(Campaign.Folder("assets"), Campaign.Folder("build/content"), BuildSteps.All);
    bool isDone = build.Run();
    foreach (string line in build.Problems.Lines()) Console.WriteLine(line);
    return isDone;
}

static void Listen(string farm, string file)
{
    using var campaign = new Campaign(Habits.Casual, 1);
    var recorder = new Recorder(file);
    foreach (Play _ in campaign.Run(farm, int.MaxValue, MaxTries))
        if (recorder.Seconds > 600) break;
    recorder.Finish();
    Console.WriteLine($"{recorder.Seconds:0} s: {recorder.Average:0.0} dB on average, {recorder.Loudest:0.0} dB at the loudest");
}

static void Probe(LevelId level, string player)
{
    using var campaign = new Campaign(Habits.All.First(habits => habits.Name == player), 1);
    Play[] all = [.. Enumerable.Range(1, 30).Select(seed => campaign.PlayOnce(level, seed))];
    int won = all.Count(static play => play.IsWon) * 100 / all.Length, broken = all.Count(static play => play.IsBroken) * 100 / all.Length;
    // Every third will do.
    IEnumerable<int> reached = all.Where(static play => !play.IsBroken).Select(static play => play.Progress).Order().Where(static (_, i) => i % 3 == 0);
    Console.WriteLine($"{level.LevelIndex + 1,3} {player,-9} wins {won,3} %, breaks the rule {broken,3} %, "
        + $"reaches {string.Join(' ', reached)}, {all.Average(static play => play.Seconds):0} s");
}

// How many of a hundred first tries a casual player should win.
static int WinsWanted(LevelDifficultyGrade grade) => grade switch
{
    LevelDifficultyGrade.Superhard => 55,
    LevelDifficultyGrade.Hard => 71,
    _ => 90,
};

static bool Measure(string farm, int seeds)
{
    if (!BuildContent()) return false;
    LevelTable table = TableOf(farm);
    var errors = new List<string>();
    // Other players than those of the table, so that it does not praise itself.
    ILookup<int, Play> plays = Crowd.Run(Habits.Casual, farm, table.Plans.Count, MaxTries, Enumerable.Range(1001, seeds), errors)
        .Where(static play => play.Tries == 1)
        .ToLookup(static play => play.Level);
    // A lesson brings a guest who does not come again: whoever has lost must be able to win without.
    using var again = new Campaign(Habits.Casual, 1);
    again.PlayOnce(new LevelId(farm, 0), 1);
    HashSet<int> lessons = [.. GameState.Instance.FarmController.GetUpgradeInfos(farm)!.Select(static upgrade => upgrade.UnlockLevel)];
    foreach (LevelPlan plan in table.Plans)
    {
        Play[] all = [.. plays[plan.Number - 1]];
        int[] reached = [.. all.Where(static play => !play.IsBroken).Select(static play => play.Progress).Order()];
        if (reached.Length == 0) continue;
        int step = plan.Goal == LevelTarget.Points ? 5 : 1, easy = (int)(reached[0] * EasyShare) / step * step;
        int most = Math.Min(reached[^1], plan.Most - ToSpare ?? int.MaxValue);
        if (lessons.Contains(plan.Number - 1)) most = Math.Min(most, ReachedAgain(plan) / step * step);
        // Whoever breaks the rule has lost already; the goal only decides about the others.
        int DistanceOf(int goal) => Math.Abs(100 * reached.Count(progress => progress >= goal) / all.Length - WinsWanted(plan.Grade));
        plan.GoalCount = plan.Number <= EasyLevels
            ? easy
            : Enumerable.Range(easy / step, (most - easy) / step + 1).Reverse().Select(count => count * step).MinBy(DistanceOf);
        Console.WriteLine($"{plan.Number,3} {100 - 100 * reached.Length / all.Length,3} % break the rule; the others reach {reached[0]} to {reached[^1]}");
    }
    table.Save();
    foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
    return BuildContent();

    int ReachedAgain(LevelPlan plan) => Enumerable.Range(1, 10).Select(seed => again.PlayOnce(new LevelId(farm, plan.Number - 1), seed).Progress)
        .Order().ElementAt((100 - WinsWanted(plan.Grade)) / 10);
}

static bool TellFairness(string farm, int levels)
{
    bool isFair = true;
    foreach (string win in Fairness.FindOneDishWins(farm, levels))
    {
        isFair = false;
        Console.WriteLine(win);
    }
    foreach ((string upgrade, Worth worth) in Fairness.WeighUpgrades(farm, levels))
    {
        isFair &= worth.IsAnything;
        string verdict = worth.IsAnything ? "" : "  IS WORTH NOTHING";
        Console.WriteLine($"{upgrade,-20} wins {worth.WinsWithout,3} -> {worth.Wins,3}, earns {worth.PointsWithout,6} -> {worth.Points,6}{verdict}");
    }
    return isFair;
}

// A game that was closed and opened again has its town anew.
static Action CareForTown(int seed)
{
    var chance = new Chance((ulong)seed);
    GameState? home = null;
    TownPlayer? player = null;
    return () =>
    {
        if (home != GameState.Instance) player = TownPlayer.MoveIn(home = GameState.Instance, chance);
        player!.Visit();
    };
}

static bool TellTables(string farm, int seeds, string[] more)
{
    var errors = new List<string>();
    int levels = farm == AllFarms ? int.MaxValue : TableOf(farm).Plans.Count;
    var plays = Habits.All.ToDictionary(static habits => habits.Name,
        habits => Crowd.Run(habits, farm, levels, MaxTries, Enumerable.Range(1, seeds), errors, more));
    foreach (string played in plays.Values.SelectMany(static all => all).Select(static play => play.Farm).Distinct())
        Tell(TableOf(played), plays.ToDictionary(static player => player.Key, player => player.Value.FindAll(play => play.Farm == played)));
    foreach (string error in errors.Distinct().Take(20)) Console.WriteLine(error);
    return errors.Count == 0;
}

static void Tell(LevelTable table, Dictionary<string, List<Play>> plays)
{
    Console.WriteLine("level  grade      beginner  casual  good   seconds        money");
    foreach (LevelPlan plan in table.Plans)
    {
        Play[] Of(string player) => [.. plays[player].Where(play => play.Level == plan.Number - 1 && play.Tries == 1)];
        string Wins(string player) => Of(player) is { Length: > 0 } all ? $"{100 * all.Count(static play => play.IsWon) / all.Length} %" : "-";
        Play[] casual = Of("casual");
        string seconds = casual.Length == 0 ? "-" : $"{casual.Min(static play => play.Seconds):0} to {casual.Max(static play => play.Seconds):0}";
        double money = casual.Length == 0 ? 0 : casual.Average(static play => play.Soft);
        Console.WriteLine($"{plan.Number,5}  {plan.Grade,-9}  {Wins("beginner"),8}  {Wins("casual"),6}  {Wins("good"),5}  {seconds,-12}  {money,6:0}");
    }
    foreach (LevelDifficultyGrade? grade in (LevelDifficultyGrade?[])[.. Enum.GetValues<LevelDifficultyGrade>(), null])
    {
        HashSet<int> levels = [.. table.Plans.Where(plan => plan.Grade == grade || grade == null).Select(static plan => plan.Number - 1)];
        Play[] first = [.. plays["casual"].Where(play => play.Tries == 1 && levels.Contains(play.Level))];
        if (first.Length == 0) continue;
        Play[] beginner = [.. plays["beginner"].Where(play => play.Tries == 1 && levels.Contains(play.Level))];
        Console.WriteLine($"{grade?.ToString() ?? "All"}: a casual player wins {WinsOf(first):0} of a hundred first tries, a beginner {WinsOf(beginner):0}");
    }

    static double WinsOf(Play[] plays) => 100.0 * plays.Count(static play => play.IsWon) / plays.Length;
}

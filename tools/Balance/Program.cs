/*
 * Turns the command line into one call and its outcome into an exit code. Run matches the words to
 * a command, and Farm, Player, Seeds and Road read the arguments that several commands share.
 * Commands with a verdict return it, and Do wraps those without one. Some are there for other
 * commands to start: Roads puts together the words of walk and try and reads the lines that they
 * print.
 */
using static Tillory.Balance.WrongArgument;

// Kept by hand beside the patterns in Run: a command that changes must change in both, and walk
// and try also where Roads composes their arguments.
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
    Balance evenings [SEED]          plays 60 levels with those who love repairs, buildings or upgrades, and tells whether they always have something to want
    Balance evening PLAYER repairs|buildings|upgrades SEED    tells of one of them, level by level
    Balance town PLAYER SEED         lives three weeks in a town and tells how it went
    Balance career PLAYER SEED       records the levels that such players bring to their towns
    Balance probe FARM LEVEL PLAYER  tells how one level goes, thirty times
    The others start these, one for each player and upgrade:
    Balance play FARM PLAYER SEED LEVELS TRIES [town]
    Balance weigh FARM UPGRADE WEEK LEVELS
    Balance walk ROAD PLAYER FIRST COUNT
    Balance try ROAD PLAYER LEVELS COUNT
    """;

try
{
    bool? isFine = Run();
    if (isFine == null) Console.Error.WriteLine(Usage);
    // A verdict of false gives 1, and words that fit no command give 2. A WrongArgument gives 2 as
    // well, but with its own message in place of the usage.
    return isFine switch { true => 0, false => 1, null => 2 };
}
catch (WrongArgument wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}

// The first pattern that fits is taken, so measure Roads has to stand before measure with a farm.
// Patterns without a slice fix the number of words: year with one more gives null, and so the
// usage. Levels count from 1 on the command line and from 0 inside: self 5 10 starts at index 4
// and plays at most ten. The farm of play does not go through Farm, because Journey.Write also
// takes the word for all farms.
bool? Run() => args switch
{
    ["measure", "Roads", .. var rest] => Roads.Measure(Seeds(rest, 20), Road(rest)),
    ["measure", var farm, .. var rest] => Goals.Measure(Farm(farm), Seeds(rest, 20)),
    ["table", var farm, .. var rest] => Wins.Tell(farm == Journey.AllFarms ? farm : Farm(farm), Seeds(rest, 100), [.. rest.Skip(1)]),
    ["roads", .. var rest] => Roads.Tell(Seeds(rest, 100), Road(rest)),
    ["films", .. var rest] => Cinema.Tell(Seeds(rest, 6)),
    ["year"] => MenuYear.Tell(),
    ["all", var player, var seed] => Journey.Tell(Player(player), Number(seed)),
    ["self", .. var rest] => SelfTest.Run(rest.Length > 0 ? Number(rest[0]) - 1 : 0, rest.Length > 1 ? Number(rest[1]) : int.MaxValue),
    ["fair", var farm] => Fairness.Tell(Farm(farm)),
    ["listen", var farm, var file] => Do(() => Recorder.Listen(Farm(farm), file)),
    ["evenings", .. var rest] => Evening.TellAll(Seeds(rest, 1)),
    ["evening", var player, var love, var seed] => Evening.Tell(Player(player), Name("love", love, Evening.Loves), Number(seed)),
    ["town", var player, var seed] => TownLife.Tell(Player(player).Name, Number(seed)),
    ["career", var player, var seed] => Do(() => CareerLevel.Record(Player(player), Number(seed))),
    ["probe", var farm, var level, var player] => Do(() => Journey.Probe(new LevelId(Farm(farm), Number(level) - 1), Player(player))),
    ["play", var farm, var player, var seed, var levels, var tries, .. var more] =>
        Do(() => Journey.Write(farm, Player(player), Number(seed), Number(levels), Number(tries), lovesTown: more is ["town"])),
    ["weigh", var farm, var upgrade, var week, var levels] =>
        Do(() => Console.WriteLine(Fairness.Weigh(farm, upgrade, Number(week), Number(levels)).Write())),
    ["walk", var road, var player, var first, var count] => Do(() => Roads.Walk(Number(road), Player(player), Number(first), Number(count))),
    ["try", var road, var player, var levels, var count] => Do(() => Roads.Try(Number(road), Player(player), Number(levels), Number(count))),
    _ => null,
};
static string Farm(string name) => Name("farm", name, Tables.Farms);

static Habits Player(string name) => Habits.Of(Name("player", name, [.. Habits.All.Select(static habits => habits.Name)]));

static int Seeds(string[] rest, int usual) => rest.Length > 0 ? Number(rest[0]) : usual;

// A road can only follow the number of seeds, and counts from 1: roads 100 3 gives index 2. Walk
// and try are handed the index itself and do not come through here.
static int? Road(string[] rest) => rest.Length < 2 ? null
    : Number(Name("road", rest[1], [.. Enumerable.Range(1, Tables.OfRoads().Roads.Count).Select(static road => $"{road}")])) - 1;

static bool Do(Action command)
{
    command();
    return true;
}

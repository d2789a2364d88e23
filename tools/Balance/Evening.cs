/*
 * Simulates how somebody spends their coins between levels and judges whether the game leaves them
 * bored, stuck or too rich. TellAll starts one process for each kind of player and love, and reads
 * its exit code and last line. In such a process Tell runs a campaign that calls Spend between
 * levels; Spend collects the town's coins, goes through the ways to buy in order of love, and has
 * TellLevel update the counters and print a line. Tell compares the worst values with the limits
 * at the end.
 */
using System.Globalization;

namespace Tillory.Balance;

/// <summary>
/// The first levels of somebody who spends whatever they have, and first on what they love most: what they buy after each level, and what is left to want.
/// </summary>
internal sealed class Evening
{
    /// <summary>What would make an evening long. News are machines and dishes.</summary>
    private const int MostEmptyLevels = 2, LongestWait = 3, LongestWithoutNews = 8;

    /// <summary>Seconds that a guest may stand in a queue of the town.</summary>
    private const int LongestQueue = 120;

    /// <summary>More coins than that many times the next price mean nothing any more.</summary>
    private const int MostSavings = 2;

    private const int Levels = 60;

    /// <summary>What somebody may spend their money on first.</summary>
    public static readonly string[] Loves = ["repairs", "buildings", "upgrades"];

    private readonly Chance _chance;
    /// <summary>
    /// Each call buys one thing and returns its name, or null when there is nothing more to be had.
    /// Spend calls a way until it gets null, so a way that never returned null would hang it.
    /// </summary>
    private readonly Func<string?>[] _ways;
    /// <summary>
    /// The keys begin with the farm, so a dish known from one farm is news again on the next.
    /// </summary>
    private readonly HashSet<string> _known = [];
    private readonly List<string> _bought = [];

    /// <summary>In the level played last.</summary>
    private readonly TownWaits _waits = new();

    /// <summary>
    /// The game that _player and the update callback belong to. It starts as null, so the first
    /// Spend always moves in and _player is set before its first use.
    /// </summary>
    private GameState? _home;
    private TownPlayer _player = null!;
    private bool _hasBuilt, _isSaving;
    private int _won, _empty, _mostEmpty, _wait, _longestWait, _lastNews, _longestQuiet;
    private double _mostSavings, _longestQueue;

    private Evening(string love, int seed)
    {
        _chance = new Chance((ulong)seed);
        _ways = love switch
        {
            "repairs" => [Repair, Upgrade, Build],
            "buildings" => [Build, Repair, Upgrade],
            _ => [Upgrade, Repair, Build],
        };
    }

    /// <summary>
    /// Read anew each time, because a reopened game has another state; a kept copy would go on
    /// asking the old one.
    /// </summary>
    private static GameState State => GameState.Instance;
    private static MetaController Town => State.MetaController;
    private static UpgradesController Upgrades => State.UpgradesController;
    private static LevelId Next => State.ProgressController.NextRegularLevelId;
    private static int Coins => State.BalanceController.Soft;

    private static bool IsRepairDue => Town.GetNextRestorationObject() is { } next && Town.IsRestorationObjectStepUnlocked(next.ObjectName, next.StepName);

    /// <summary>
    /// With nothing left to restore the price is the highest possible, so it never wins as the
    /// cheapest and makes any savings look like nothing.
    /// </summary>
    private static int RepairPrice =>
        Town.GetNextRestorationObject() is { } next ? Town.GetRestorationObjectStepInfo(next.ObjectName, next.StepName)!.PriceInfo.Soft : int.MaxValue;

    /// <summary>Lets casual players and beginners have each kind of evening. False when one of them drags on.</summary>
    public static bool TellAll(int seed)
    {
        bool isGood = true;
        var evenings = from player in (string[])["casual", "beginner"] from love in Loves select (Player: player, Love: love);
        foreach (((string player, string love), string[] lines, int exitCode) in Crowd.AskAll(evenings, one => ["evening", one.Player, one.Love, $"{seed}"]))
        {
            isGood &= exitCode == 0;
            Console.WriteLine($"{player}, {love} first: {lines.LastOrDefault()}");
        }
        return isGood;
    }

    /// <summary>Tells of one evening, level by level.</summary>
    public static bool Tell(Habits player, string love, int seed)
    {
        var evening = new Evening(love, seed);
        using var campaign = new Campaign(player, seed) { BetweenLevels = evening.Spend };
        foreach (Play _ in campaign.RunAll(Crowd.MaxTries))
            if (Next.GlobalIndex > Levels) break;
        foreach (string error in campaign.Errors.Distinct()) Console.WriteLine(error);
        // Has to be the last line written, because TellAll shows only that one. The figures are
        // rounded but the limits are not: savings of 2.04 print as 2.0 and still fail.
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{evening._mostEmpty} levels with nothing to want, {evening._longestWait} of waiting for materials, "
                + $"{evening._longestQuiet} from one news to the next, "
                + $"savings of {evening._mostSavings:0.0} times the next price at the most, {evening._longestQueue:0} s in a queue of the town"));
        return campaign.Errors.Count == 0 && evening is
        {
            _mostEmpty: <= MostEmptyLevels, _longestWait: <= LongestWait, _longestQuiet: <= LongestWithoutNews,
            _mostSavings: <= MostSavings, _longestQueue: <= LongestQueue,
        };
    }

    /// <summary>
    /// Fewest built first, then cheapest. With two types not built yet at 80 and 50 coins, and one
    /// built once at 10, the order is 50, 80, 10.
    /// </summary>
    private static IEnumerable<string> FindBuildings() => !Town.IsShopUnlocked ? [] : Town.GetAllObjectInfos()
        .Where(static info => info is not MetaDecorInfo && !Town.IsObjectRoad(info.Type) && Town.IsObjectUnlocked(info)
            && CountBuilt(info.Type) < Town.GetObjectBuildLimit(info.Type, Next))
        .Select(static info => info.Type).OrderBy(CountBuilt).ThenBy(static type => Town.GetObjectPriceInfo(type)!.Soft);

    private static int CountBuilt(string type) => Town.RuntimeMetaGridState!.PlacedStates.Values.Count(placed => placed.Type == type);

    /// <summary>The cheapest that can be had now.</summary>
    private static string? FindUpgrade() => !Upgrades.IsUpgradesShopUnlocked(Next) ? null : Upgrades.GetUpgradableUpgradeNames(Next.FarmName)
        .Where(static name => Upgrades.CanUpgrade(Next.FarmName, name) && !State.UpgradesDeliveryController.IsDeliveryInProgress(Next.FarmName, name))
        .MinBy(PriceOf);

    private static int PriceOf(string upgrade) =>
        Upgrades.GetUpgradeLevelPrice(Next.FarmName, upgrade, Upgrades.GetCurUpgradeLevel(Next.FarmName, upgrade) + 1);

    private static string Write(string what, IReadOnlyCollection<string> things) => things.Count > 0 ? $"; {what} {string.Join(", ", things)}" : "";

    private void Spend(LevelId next)
    {
        // A game that was closed and opened again has its town anew.
        if (_home != State)
        {
            _player = TownPlayer.MoveIn(_home = State, _chance);
            _waits.Forget();
            // Spend runs only between levels, so the queues have to be watched from the game's own
            // updates.
            EngineContext.Instance.AddUpdateCallback(() => _waits.Look(Town.RuntimeMetaGridState!, Time.Now));
        }
        // Comes before the counting, so that the coins reported for the level include what the
        // town has earned.
        _player.Collect();
        int before = Coins;
        foreach (Func<string?> way in _ways)
        {
            while (way() is { } bought) _bought.Add(bought);
            // Only what they love most is worth more to them than the next repair: for that they save.
            _isSaving = way == Repair && IsRepairDue && RepairPrice > Coins;
            // With upgrades loved first, 200 coins left and a repair at 300, the upgrades have had
            // their turn but no building is tried. A repair that lacks only materials does not
            // stop the later ways.
            if (_isSaving) break;
        }
        // The same level can come up again, after a lost try for instance. The player may still
        // buy then, but _bought and _hasBuilt carry on until the level is passed, so the limit of
        // one building is for a level and not for a try.
        if (next.GlobalIndex == _won) return;
        _won = next.GlobalIndex;
        TellLevel(before);
        _bought.Clear();
        _hasBuilt = false;
    }

    private string? Repair() => _player.TryRepair()?.ObjectName;

    /// <summary>One a level, and first what the town has least of.</summary>
    private string? Build()
    {
        // TryBuild is more than a test: it builds, and the search ends at the first type for which
        // it succeeds. The order was settled before that, so the new building does not disturb it.
        if (_hasBuilt || FindBuildings().FirstOrDefault(_player.TryBuild) is not { } type) return null;
        _hasBuilt = true;
        return $"a new {type}";
    }

    private static string? Upgrade()
    {
        if (FindUpgrade() is not { } name) return null;
        int level = Upgrades.GetCurUpgradeLevel(Next.FarmName, name) + 1, price = PriceOf(name);
        // Once its delivery is under way FindUpgrade passes over this upgrade, so the next call
        // gets the next cheapest. The text counts levels from one: from level 0 the delivery is
        // for level 1 and reads as 2.
        return State.BalanceController.TryBuy(price, "upgrade", () => State.UpgradesDeliveryController.TryStartDelivery(Next.FarmName, name, level, price))
            ? $"{name} {level + 1}" : null;
    }

    private void TellLevel(int before)
    {
        var wants = new List<(string What, int Price)>();
        if (IsRepairDue) wants.Add((Town.GetNextRestorationObject()!.Value.ObjectName, RepairPrice));
        // Only asks whether there is room, since telling of a wish must not build it.
        if (!_hasBuilt && FindBuildings().FirstOrDefault(_player.HasRoomFor) is { } building)
            wants.Add(($"a new {building}", Town.GetObjectPriceInfo(building)!.Soft));
        if (FindUpgrade() is { } upgrade) wants.Add((upgrade, PriceOf(upgrade)));
        // Copied into an array because FindNews marks things as known while it is read; a second
        // reading would find nothing.
        string[] news = [.. FindNews()];

        // Spend has just tried to repair, so a repair that is due and affordable but still undone
        // lacks something other than coins. The count is of levels in a row and falls back to 0 at
        // the first without such a wait.
        _wait = IsRepairDue && RepairPrice <= Coins ? _wait + 1 : 0;
        _longestWait = Math.Max(_longestWait, _wait);
        _empty = wants.Count + _bought.Count + news.Length == 0 ? _empty + 1 : 0;
        _mostEmpty = Math.Max(_mostEmpty, _empty);
        // Measured before _lastNews moves on, so the gap that ends with this level counts too:
        // news at 5 and then at 12 make 7.
        _longestQuiet = Math.Max(_longestQuiet, _won - _lastNews);
        if (news.Length > 0) _lastNews = _won;
        // Until the kitchen's shop opens there is nothing to buy.
        int nextPrice = _isSaving ? RepairPrice : wants.Select(static want => want.Price).Append(RepairPrice).Min();
        if (Upgrades.IsUpgradesShopUnlocked(Next)) _mostSavings = Math.Max(_mostSavings, (double)Coins / nextPrice);

        KeyValuePair<string, double>[] queues = [.. _waits.InQueue.Where(static wait => wait.Value > LongestQueue)];
        // Appending the old record keeps it and gives Max a value when nobody has queued.
        _longestQueue = _waits.InQueue.Values.Append(_longestQueue).Max();
        _waits.InQueue.Clear();

        Console.WriteLine($"{_won,2} won, {before,4} > {Coins,4} coins{Write("new:", news)}{Write("bought", _bought)}"
            + $"{Write("wants", [.. wants.Select(static want => $"{want.What} for {want.Price}")])}{(_wait > 0 ? "; WAITS FOR MATERIALS" : "")}"
            + Write("GUESTS WAIT FOR", [.. queues.Select(static wait => $"{wait.Key} {wait.Value:0} s")]));
    }

    /// <summary>What the next level has for the first time.</summary>
    private IEnumerable<string> FindNews()
    {
        IEnumerable<string> machines = State.FarmController.GetUpgradeInfos(Next.FarmName)!
            .Where(static machine => machine.UnlockLevel <= Next.LevelIndex).Select(static machine => machine.Name);
        IEnumerable<string> dishes = State.FarmController.GetLevelInfoById(Next)!.Orders
            .SelectMany(static order => order.Foods).Select(static food => food.BaseFoodName);
        // Add is true only the first time, so a dish in several orders is told once and machines
        // unlocked long ago are not told again.
        return machines.Concat(dishes).Where(news => _known.Add($"{Next.FarmName} {news}"));
    }
}

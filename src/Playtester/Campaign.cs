using System.Runtime.CompilerServices;

namespace Tillory.Playtester;

/// <summary>
/// One player's way through the farms, from a fresh profile on. They play five levels in a row, three times a day, buy the upgrades
/// that the game recommends as soon as they can pay for them, and earn nothing but what they cook for.
/// </summary>
public sealed partial class Campaign : IDisposable
{
    private const float FrameTime = 1 / 30f, Pause = 20;
    private const int LevelsInARow = 5, Savings = 3000;
    private static readonly TimeSpan UntilNextSession = TimeSpan.FromHours(5);

    private readonly string _data = Directory.CreateTempSubdirectory("playtester").FullName;
    private readonly PlayerClock _clock = new();
    private readonly Habits _habits;
    private readonly List<string> _errors = [];
    private Chance _chance, _gameChance;
    private Level? _last;
    private Headless _game;

    public Campaign(Habits habits, int seed)
    {
        _habits = habits;
        _chance = new Chance((ulong)seed * 7919 + (ulong)habits.Name.Length);
        _gameChance = new Chance((ulong)seed);
        _game = StartGame();
    }

    /// <summary>Seconds of a frame while a scene loads. Whatever they are, the same seed gives the same levels.</summary>
    public Func<float> LoadingFrameTime { get; init; } = static () => FrameTime;

    /// <summary>After each level the player goes home, where there is always something to repair.</summary>
    public bool LovesTown { get; init; }

    /// <summary>What they have repaired, and how many levels were won by then.</summary>
    public List<(int Levels, MetaRestorationStep Step)> Repairs { get; } = [];

    /// <summary>What the player does with the money before each level but the first. Most only think of the kitchen.</summary>
    public Action<LevelId> BetweenLevels { get; init; } = BuyUpgrades;

    /// <summary>Whatever the game complained about.</summary>
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>What was earned by cooking in the level played last.</summary>
    public int LastPoints => _last!.FarmManager.TotalPoints;

    /// <summary>What the level played last has paid.</summary>
    public int LastPay { get; private set; }

    private static GameState State => GameState.Instance;

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    /// <summary>Plays all farms, one after the other, and closes the game after every few levels.</summary>
    public IEnumerable<Play> RunAll(int maxTries) => Run("", int.MaxValue, maxTries);

    /// <summary>Plays until the last of these levels is done. Whoever has tried a level often enough is helped over it.</summary>
    public IEnumerable<Play> Run(string farm, int levels, int maxTries)
    {
        bool isAll = farm.Length == 0;
        Level level = WaitForLevel(null);
        if (!isAll && State.FarmController.FirstFarm?.Name != farm)
        {
            SkipTo(new LevelId(farm, 0), level);
            level = OpenNextLevel(level);
        }
        for (int played = 0; ; played++)
        {
            if (played > 0) level = OpenNextLevel(level);
            Play result = PlayLevel(level);
            yield return !result.IsWon && result.Tries >= maxTries ? HelpOver(level, result) : result;
            if (LovesTown) GoHome();
            if (State.ProgressController.NextLevelId is not { IsRegular: true } next || !isAll && next.FarmName != farm || next.LevelIndex >= levels)
                yield break;
            bool isSessionOver = played % LevelsInARow == LevelsInARow - 1;
            if (isSessionOver && isAll) Restart();
            _clock.Now += isSessionOver ? UntilNextSession : TimeSpan.FromSeconds(Pause);
            if (isSessionOver && isAll) ReadWindows(); // what was on its way has arrived meanwhile
        }
    }

    /// <summary>A folder of this project, such as "assets".</summary>
    public static string Folder(string name, [CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "..", "..", name));

    /// <summary>The built game, without a window. Nothing of it has begun yet.</summary>
    /// <param name="data">Where the player's saves lie.</param>
    public static Headless OpenGame(string data, PlayerClock clock)
    {
        AppPaths.Data = data;
        AppPaths.Content = Folder("build/content");
        ProjectContextResolver.Register<FarmContext>();
        var game = new Headless(AppPaths.Content, 1280, 720) { IsBlind = true, WaitsForDisk = true };
        Time.Calendar = clock;
        Time.RealClock = () => (clock.Now - DateTimeOffset.UnixEpoch).TotalSeconds;
        return game;
    }

    private static string Possessions() =>
        $"{State.ProgressController.NextLevelId}, {State.BalanceController.Soft} coins, {State.LivesController.Lives} lives, "
        + string.Join(' ',
            State.FarmController.GetOrderedFarmNames()
                .SelectMany(static farm => State.UpgradesController.GetUpgradableUpgradeNames(farm)
                    .Select(name => $"{name} {State.UpgradesController.GetCurUpgradeLevel(farm, name)}")));

    private Headless StartGame()
    {
        Headless game = OpenGame(_data, _clock);
        Chance.Game = _gameChance;
        Report.ErrorFound += _errors.Add;
        Report.ExceptionThrown += (exception, source) => _errors.Add($"{source}: {exception}");
        EngineConsole.Written -= OnWritten;
        EngineConsole.Written += OnWritten;
        Scenes.Load("EntryPoint");
        return game;
    }

    /// <summary>Closes the game and opens it again: whatever the player had must still be there.</summary>
    private void Restart()
    {
        State.UpgradesDeliveryController.CompleteFinishedDeliveries(); // the menu would hand it over
        string before = Possessions();
        _game.Dispose();
        _game = StartGame();
        WaitForMenu();
        if (Possessions() is var after && after != before) _errors.Add($"Before the game was closed: {before}. Afterwards: {after}");
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) _errors.Add(record.Text);
    }

    private void StepLoading() => _game.Step(1, LoadingFrameTime());

    /// <summary>The player's day goes on only while they cook: what has been delivered until the next level is not up to how long that loads.</summary>
    private void Step()
    {
        _game.Step(1, FrameTime);
        _clock.Now += TimeSpan.FromSeconds(FrameTime);
    }

    /// <summary>The first level is played by everybody: its lesson can't be left. Whoever comes to a later farm has saved something.</summary>
    private void SkipTo(LevelId id, Level first)
    {
        PlayLevel(first);
        while (State.ProgressController.NextLevelId is { } next && next != id) State.ProgressController.FinishLevel(next, 0, true);
        State.BalanceController.AddSoft(Savings, "savings");
    }

    /// <summary>It stays lost, but pays and opens the next one.</summary>
    private Play HelpOver(Level level, Play lost)
    {
        int before = State.BalanceController.Soft;
        level.FarmManager.ApplyReward(level.CurLevelInfoProvider.GetLevelReward(level.FarmManager.TotalPoints), "level_won");
        State.ProgressController.FinishLevel(level.CurLevelInfoProvider.LevelId, 0, true);
        State.BoostersController.CheckUnlockBoosters();
        LastPay += State.BalanceController.Soft - before;
        return lost with { Soft = State.BalanceController.Soft };
    }

    private Level OpenNextLevel(Level last)
    {
        while (!State.LivesController.CanStartLevel)
        {
            _clock.Now += TimeSpan.FromMinutes(5);
            Step();
        }
        LevelId next = State.ProgressController.NextLevelId!;
        State.UpgradesDeliveryController.CompleteFinishedDeliveries();
        BetweenLevels(next);
        Open(next);
        return WaitForLevel(last);
    }

    /// <summary>As many as the player can pay for of those that the game recommends.</summary>
    public static void BuyUpgrades(LevelId next)
    {
        UpgradesController upgrades = State.UpgradesController;
        UpgradesDeliveryController deliveries = State.UpgradesDeliveryController;
        if (!upgrades.IsUpgradesShopUnlocked(next)) return;
        foreach (string name in upgrades.GetRecommendedUpgrades(next))
        {
            int level = upgrades.GetCurUpgradeLevel(next.FarmName, name) + 1, price = upgrades.GetUpgradeLevelPrice(next.FarmName, name, level);
            if (deliveries.IsDeliveryInProgress(next.FarmName, name)) continue;
            if (!State.BalanceController.TryBuy(price, "upgrade", () => deliveries.TryStartDelivery(next.FarmName, name, level, price))) return;
        }
    }
}

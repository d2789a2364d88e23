namespace Tillory.Balance;

/// <summary>
/// Three weeks in the town of one player, without a scene: three times a day they cook five levels, and look after the town between them. The levels
/// themselves come from a recorded campaign, so that only the town is lived through.
/// </summary>
internal sealed class TownLife : IDisposable
{
    private const int Days = 21, LevelsInARow = 5, LastLevels = 10;
    private const float FrameTime = .25f, Pause = 20;
    private static readonly TimeSpan[] Sessions = [TimeSpan.FromHours(9), TimeSpan.FromHours(14), TimeSpan.FromHours(20)];

    private readonly string _data = Directory.CreateTempSubdirectory("townlife").FullName;
    private readonly PlayerClock _clock = new();
    private readonly Chance _chance;
    private readonly CareerLevel[] _career;
    private Headless _game = null!;
    private TownPlayer _player = null!;
    private int _unpaidUpgrades;

    private TownLife(string player, int seed)
    {
        _career = CareerLevel.Load(player);
        _chance = new Chance((ulong)seed);
        Open();
    }

    private TownReport Report { get; } = new();

    private static GameState State => GameState.Instance;
    private static RuntimeMetaGridState Town => State.MetaController.RuntimeMetaGridState!;

    /// <summary>False when anything went wrong.</summary>
    public static bool Tell(string player, int seed)
    {
        using var life = new TownLife(player, seed);
        life.Live();
        Console.WriteLine($"{player} {seed}: {life.Report}");
        foreach ((string error, int count) in life.Report.Errors.CountBy(static error => error).Take(20)) Console.WriteLine($"{count} x {error}");
        return life.Report.Errors.Count == 0;
    }

    public void Dispose()
    {
        Close();
        Directory.Delete(_data, true);
    }

    private void Live()
    {
        TimeSpan begin = Environment.CpuUsage.TotalTime;
        DateTimeOffset start = _clock.Now.Date;
        int played = 0;
        for (int day = 0; day < Days; day++)
        {
            foreach (TimeSpan hour in Sessions)
            {
                Close();
                _clock.Now = start.AddDays(day) + hour;
                Open();
                for (int i = 0; i < LevelsInARow; i++, played++)
                {
                    VisitTown();
                    Play(played < _career.Length ? _career[played] : _career[^(LastLevels - played % LastLevels)]);
                }
                VisitTown();
            }
        }
        Report.Speed = Report.Seconds / (Environment.CpuUsage.TotalTime - begin).TotalSeconds;
    }

    private void Open()
    {
        _game = Campaign.OpenGame(_data, _clock);
        EngineConsole.Written += OnWritten;
        GameState state = FarmContext.OpenSavedGame();
        _player = TownPlayer.MoveIn(state, _chance);
        Report.Waits.Forget();
    }

    private void Close()
    {
        State.Save();
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) Report.Errors.Add(record.Text);
    }

    private void VisitTown()
    {
        int before = _player.Collected;
        _player.Collect();
        Report.TownCoins += _player.Collected - before;
        // The kitchen comes first.
        if (State.BalanceController.TrySubSoft(_unpaidUpgrades, "upgrade")) _unpaidUpgrades = 0;
        if (_unpaidUpgrades == 0 && _player.Build() is { } step)
        {
            int due = State.MetaController.GetRestorationObjectStepInfo(step.ObjectName, step.StepName)!.UnlockLevelId!.GlobalIndex;
            Report.OnRepaired(step, due);
        }
        Pass(Pause);
    }

    private void Play(CareerLevel level)
    {
        Pass(level.Seconds);
        State.BalanceController.AddSoft(level.Earned, "level");
        Report.LevelCoins += level.Earned;
        _unpaidUpgrades += level.Spent;
        if (!level.IsWon || State.ProgressController.IsLastRegularLevelWon) return;
        LevelId id = State.ProgressController.NextRegularLevelId;
        if (State.FarmController.GetLevelInfoById(id) is { } info) new CommonRewardProcessor(State).ApplyReward(info.LevelRewardInfo, "level");
        State.ProgressController.FinishLevel(new LevelId(id), 0, won: true);
        Report.WonLevels++;
    }

    /// <summary>The town goes on, whatever the player does.</summary>
    private void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += FrameTime)
        {
            _clock.Now += TimeSpan.FromSeconds(FrameTime);
            _game.Step(1, FrameTime);
            Report.Seconds += FrameTime;
            Report.Waits.Look(Town, Report.Seconds);
        }
    }
}

using System.Numerics;

namespace Tillory.Playtester;

/// <summary>
/// Somebody with any farm, on any day, who taps whatever there is, drags, turns the wheel and hits keys, and understands nothing of it. Now and then the power
/// fails. The same seed is nearly always the same somebody: what has left memory meanwhile comes back some frames later.
/// </summary>
public sealed class Tapper : IDisposable
{
    private const float FrameTime = 1 / 30f, LongestSilence = 60;
    private const int Memory = 12;

    private static readonly DateTimeOffset FirstDay = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly Key[] KnownKeys = Enum.GetValues<Key>();

    private readonly PlayerClock _clock = new();
    private readonly Chance _chance;
    private readonly bool _buysForFree;
    private readonly Queue<string> _done = new();
    private readonly List<string> _errors = [];
    private string _data = NewFolder();
    private Headless _game;
    private double _lastHeard;

    public Tapper(int seed)
    {
        _chance = new Chance((ulong)seed);
        _clock.Now = FirstDay.AddMinutes(_chance.Next(2 * 365 * 24 * 60));
        _buysForFree = _chance.Next(2) == 0;
        EngineConsole.Written += OnWritten;
        _game = Start();
        GetPast();
        FailPower();
    }

    /// <summary>Whatever the game complained about, and what it should have complained about.</summary>
    public IReadOnlyList<string> Errors => _errors;

    /// <summary>What was done last, for whoever looks for the reason of an error.</summary>
    public string LastThings => string.Join(", ", _done);

    /// <summary>All scenes and windows that this player has come to.</summary>
    public HashSet<string> Places { get; } = [];

    public int PowerFailures { get; private set; }

    private static GameState State => GameState.Instance;

    private static string Possessions => $"{State.BalanceController.Soft} coins, next level {State.ProgressController.NextLevelId}";

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    public void DoAnything()
    {
        switch (_chance.Next(100))
        {
            case < 50:
                TapControl();
                break;
            case < 62:
                Tap("anywhere", AnyPoint());
                break;
            case < 70:
                if (Pupil.IsInLesson) Do("what the lesson says", () => Pupil.Tap(_game));
                break;
            case < 78:
                Drag();
                break;
            case < 82:
                Do("wheel", () => Pointer.Add(new PointerEvent(PointerAction.Wheel, AnyPoint(), Wheel: _chance.Next(-5, 6))));
                break;
            case < 90:
                Press(_chance.Next(2) == 0 ? Key.Escape : KnownKeys[_chance.Next(KnownKeys.Length)]);
                break;
            case < 92:
                Do("another window", static () => App.SetFocus(false));
                Step(_chance.Next(60));
                App.SetFocus(true);
                break;
            case 92:
                WinLevel();
                break;
            case 93:
                Do("hours pass", () => _clock.Now += TimeSpan.FromMinutes(_chance.Next(24 * 60)));
                break;
            case 94:
                FailPower();
                break;
            case 95:
                OpenSeldomWindow();
                break;
            default:
                Do("nothing", () => Step(_chance.Next(90)));
                break;
        }
        Step(_chance.Next(1, 12));
    }

    private static string NewFolder() => Directory.CreateTempSubdirectory("tapper").FullName;

    private void GetPast()
    {
        if (_chance.Next(6) == 0) return;
        FarmController farms = State.FarmController;
        List<string> names = farms.GetOrderedFarmNames();
        string farm = names[_chance.Next(names.Count)];
        LevelId next = _chance.Next(6) == 0 ? farms.GetLastLevelId() : new LevelId(farm, _chance.Next(farms.GetTotalFarmLevels(farm)));
        State.ProgressController.CheatSetNextLevel(next);
        if (farms.IsLastLevel(next) && _chance.Next(2) == 0) State.ProgressController.FinishLevel(next, 0, true);
        State.ComicsController.SetComicShown();
        State.BalanceController.AddSoft(_chance.Next(20_000), "past");
        State.Save();
    }

    private Headless Start()
    {
        Headless game = Campaign.OpenGame(_data, _clock);
        // Taps reach what was drawn last.
        game.IsBlind = false;
        if (_buysForFree) Configs.SetBuildType(BuildType.INT);
        Chance.Game = _chance.Fork();
        Report.ErrorFound += _errors.Add;
        Report.ExceptionThrown += (exception, source) => _errors.Add($"{source}: {exception}");
        Scenes.Load("EntryPoint");
        for (int frame = 0; GameState.SafeInstance == null; frame++)
        {
            if (frame > 3000) throw new TimeoutException("The saved game is not opened. " + string.Join('\n', _errors));
            game.Step(1, FrameTime);
        }
        _lastHeard = 0;
        return game;
    }

    /// <summary>From one frame to the next the game is gone. The player still has what they had.</summary>
    private void FailPower()
    {
        Remember("the power fails");
        PowerFailures++;
        string before = Possessions, left = _data;
        // What was saved in this very moment is still on its way to the disk.
        State.FinishSaving();
        // Whoever ends the game properly would save once more.
        _data = NewFolder();
        foreach (string file in Directory.GetFiles(left)) File.Copy(file, Path.Combine(_data, Path.GetFileName(file)));
        _game.Dispose();
        Directory.Delete(left, true);
        _game = Start();
        if (Possessions is var after && after != before) _errors.Add($"Before the power failed: {before}. Afterwards: {after}.");
    }

    /// <summary>Nobody understands so little and wins. It must be possible at this moment, or it would be the cheat's fault.</summary>
    private void WinLevel()
    {
        if (Scenes.Find<FarmStarter>()?.Level is { } level && !FarmContext.Instance.WindowManager.HasWindows && !Pupil.IsInLesson)
            Do("win", () => MainThread.Post(level.FarmManager.CheatWinLevel));
    }

    /// <summary>Most players see these once a year, or never.</summary>
    private void OpenSeldomWindow()
    {
        if (Scenes.Find<MainMenuStarter>()?.WindowsHelper is not { HasWindows: false } windows || FarmContext.Instance.LoadingService.IsActive) return;
        Action[] seldom =
        [
            windows.TryShowConnectionErrorWindow,
            () => windows.TryShowRateMeWindow(new RateMeContext()).Forget(this),
            () => windows.TryShowNoAdsOfferWindowAsync().Forget(this),
            () => windows.TryShowUpdateRewardWindow().Forget(this),
        ];
        int which = _chance.Next(seldom.Length);
        Do($"seldom window {which}", () => MainThread.Post(seldom[which]));
    }

    private void TapControl()
    {
        if (FindControl() is var (control, point)) Tap(control.Parent == null ? control.Name : $"{control.Parent.Name}/{control.Name}", point);
    }

    /// <summary>Any object that hears a tap, and where.</summary>
    private (Node Control, Vector2 Point)? FindControl()
    {
        if (!EventSystem.Enabled || Camera.Main is not { } camera) return null;
        Node[] controls = [.. Scenes.FindAll<IClicked>().Select(static control => ((Component)control).Node).Distinct()];
        _chance.Shuffle(controls);
        foreach (Node control in controls)
        {
            Vector2 middle = control.Rect?.Local.Center ?? control.Get<Collider>()?.Offset ?? default;
            Vector2 point = camera.ToScreen(control.ToWorld(new Vector3(middle, 0)));
            if (EventSystem.ObjectAt(point) is { } found && found.IsWithin(control)) return (control, point);
        }
        return null;
    }

    private void Tap(string what, Vector2 point) => Do(what, () => _game.Tap(point));

    private void Drag() => Do("drag", () =>
    {
        Vector2 from = AnyPoint(), to = AnyPoint();
        _game.Press(from);
        Step(_chance.Next(1, 20));
        for (int part = 1; part <= 5; part++)
        {
            _game.Move(Vector2.Lerp(from, to, part / 5f));
            Step(1);
        }
        _game.Release(to);
    });

    private void Press(Key key) => Do($"key {key}", () =>
    {
        Keys.Add(new KeyEvent(KeyAction.Press, key));
        Step(1);
        Keys.Add(new KeyEvent(KeyAction.Release, key));
    });

    private void Do(string what, Action action)
    {
        Remember(what);
        action();
    }

    private void Remember(string what)
    {
        _done.Enqueue(what);
        if (_done.Count > Memory) _done.Dequeue();
    }

    private void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            _game.Step(1, FrameTime);
            _clock.Now += TimeSpan.FromSeconds(FrameTime);
        }
        Places.Add(Scenes.Active.Name);
        if (FarmContext.Instance.WindowManager.CurrentWindow?.Window is { } window) Places.Add(window.GetType().Name);
        if (FindControl() != null)
        {
            _lastHeard = Time.UnscaledNow;
        }
        else if (Time.UnscaledNow - _lastHeard > LongestSilence)
        {
            _errors.Add($"Nothing has taken a tap for a minute in {Scenes.Active.Name}.");
            _lastHeard = Time.UnscaledNow;
        }
    }

    private Vector2 AnyPoint() => new(_chance.Next((int)Screen.Width), _chance.Next((int)Screen.Height));

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is not (ConsoleKind.Log or ConsoleKind.Warning)) _errors.Add(record.Text);
    }
}

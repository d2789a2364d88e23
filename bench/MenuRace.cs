using System.Diagnostics;
using Microsoft.Xna.Framework;
using Tillory.Engine.Desktop;
using Tillory.Tests;
using Color = Microsoft.Xna.Framework.Color;

namespace Tillory.Bench;

/// <summary>
/// The town on the screen, full of people, beside the busiest kitchen, and the menu with a town beside the one without. It tells most where the
/// processor also draws: LIBGL_ALWAYS_SOFTWARE=1. Needs what ./play has built.
/// </summary>
internal sealed class MenuRace(TextWriter output) : RaceWindow
{
    private const int Frames = 10, Rounds = 41, Openings = 9, People = 40;
    private const float FrameTime = 1 / 60f;

    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly DrawList _list = new(), _plain = new();
    private int _frame;

    public static void Run(TextWriter output)
    {
        using var window = new MenuRace(output);
        ((Game)window).Run();
    }

    protected override void Draw(GameTime gameTime)
    {
        // A new window has its size only after a while.
        if (_frame++ < 30) return;
        var window = new Rect(0, 0, Width, Height);
        _plain.BeginPass(new DrawPass(window, window));
        _plain.AddRect(window, Tillory.Engine.Color.White.WithAlpha(.5f));
        _plain.Finish();
        double kitchen = MeasureKitchen();
        using (Headless game = OpenTown())
        {
            int people = GameState.Instance.MetaController.RuntimeMetaGridState!.ActiveCharacterStates.Count;
            foreach (float size in (float[])[MetaCommonComponents.MinCameraSize, MetaCommonComponents.DefaultCameraSize, MetaCommonComponents.MaxCameraSize])
            {
                Camera.Main!.Size = size;
                double town = Measure(() => game.Step(1, FrameTime));
                output.WriteLine($"A frame of a town with {people} people out takes {town / kitchen:0.00} times as long as one of a busy kitchen, "
                    + $"seen from {size:0} ({town:0.00} and {kitchen:0.00} plain fillings of the window).");
            }
            CompareOpenings(game);
        }
        Directory.Delete(_data, recursive: true);
        Exit();
    }

    private double MeasureKitchen()
    {
        using LevelGame game = BusyLevel.Open();
        Screen.SetSize(Width, Height);
        List<BaseCookingPlace> machines = Scenes.FindAll<BaseCookingPlace>();
        for (int i = 0; i < 120; i++)
        {
            game.Tap(machines[i * 3 % machines.Count]);
            game.Wait(.5f);
        }
        return Measure(() => game.Wait(LevelGame.FrameTime));
    }

    /// <returns>
    /// How many plain fillings of the window take as long as a step, its drawing and its filling. They take turns, so that it counts little what else
    /// the machine does.
    /// </returns>
    private double Measure(Action step)
    {
        List<double> rounds = [];
        for (int i = 0; i < Rounds; i++)
        {
            // Offers and events may tell of themselves at any time, each over a veil as large as the window.
            FarmContext.Instance.WindowManager.HideAllWindows(force: true);
            double frames = Time(() =>
            {
                step();
                World.Draw(_list);
                Show(_list);
            });
            rounds.Add(frames / Time(() => Show(_plain)));
        }
        return rounds.Order().ElementAt(Rounds / 2);
    }

    /// <returns>Milliseconds of all cores for some frames.</returns>
    private static double Time(Action draw)
    {
        TimeSpan start = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Frames; i++) draw();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
    }

    private void Show(DrawList list)
    {
        Painter.Draw(list);
        // Whoever reads has to wait until all is drawn.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), new Color[1], 0, 1);
    }

    private Headless OpenTown()
    {
        string save = File.ReadAllText("tests/Game.Tests/State/LateGame.xml");
        // That player was on a farm that the game does not have.
        File.WriteAllText(Path.Combine(_data, "save.xml"), save.Replace("Province", "Sunny", StringComparison.Ordinal));
        AppPaths.Data = _data;
        AppPaths.Content = "build/content";
        ProjectContextResolver.Register<FarmContext>();
        var game = new Headless(AppPaths.Content, Width, Height) { IsBlind = true };
        Scenes.Load("EntryPoint");
        Wait(game);
        GameState.Instance.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        OpenMenu(game, hasTown: true);
        RuntimeMetaGridState grid = GameState.Instance.MetaController.RuntimeMetaGridState!;
        MetaController.MetaGameplaySpeed = 10;
        for (int i = 0; i < 20_000 && grid.ActiveCharacterStates.Count < People; i++) game.Step(1, FrameTime);
        MetaController.MetaGameplaySpeed = 1;
        return game;
    }

    private void CompareOpenings(Headless game)
    {
        List<double> without = [], with = [];
        for (int i = 0; i < Openings; i++)
        {
            without.Add(OpenMenu(game, hasTown: false));
            with.Add(OpenMenu(game, hasTown: true));
        }
        double town = with.Order().ElementAt(Openings / 2), plain = without.Order().ElementAt(Openings / 2);
        output.WriteLine($"The menu opens in {town / plain:0.00} times the time of the one without a town ({town:0} and {plain:0} ms).");
    }

    /// <returns>Milliseconds until the player can tap.</returns>
    private static double OpenMenu(Headless game, bool hasTown)
    {
        GameState.Instance.DefsController.SetFeatureOverride(FeatureNames.Meta, hasTown);
        FarmContext.Instance.WindowManager.HideAllWindows(force: true);
        long start = Stopwatch.GetTimestamp();
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        game.Step(2, FrameTime);
        Wait(game);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static void Wait(Headless game)
    {
        do game.Step(1, FrameTime);
        while (FarmContext.Instance.LoadingService.IsActive || Scenes.FindAll("PlayButton").Count == 0);
    }
}

using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Tillory.Bench;

switch (args)
{
    case ["window"]:
        SpriteRace.Run(Console.Out);
        FirstFrame.Run(Console.Out);
        return;
    // How soon the game is there, and how light it is; also beside other work trees.
    case ["start", .. var others]:
        StartRace.Run(others, Console.Out);
        return;
    case ["empty-window"]:
        FirstFrame.ShowEmptyWindow();
        return;
    case ["fill"]:
        FillRace.Run(Console.Out);
        return;
    case ["film"]:
        FilmRace.Run(Console.Out);
        return;
    // At its busiest, and beside it a full town.
    case ["level"]:
        LevelRace.Run(Console.Out);
        return;
    // That level with and without closed tools.
    case ["tools"]:
        ToolsRace.Run(Console.Out);
        return;
    // That level while ads are fetched.
    case ["ads"]:
        AdNetworkRace.Run(Console.Out);
        return;
    case ["town"]:
        MenuRace.Run(Console.Out);
        return;
    // The map of a road of wins, and what all roads cost who opens the game.
    case ["road"]:
        RoadRace.Run(Console.Out);
        return;
    case ["open-menu", var content, var player]:
        RoadRace.OpenMenu(content, player);
        return;
    // What analytics cost.
    case ["events"]:
        EventRace.Run(Console.Out);
        return;
}

// All else: dotnet run -c Release --project bench -- --filter '*Log*'
IConfig config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .AddDiagnoser(MemoryDiagnoser.Default)
    .WithArtifactsPath("build/benchmarks");
BenchmarkSwitcher.FromAssembly(typeof(ConfigBench).Assembly).Run(args, config);

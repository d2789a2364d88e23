using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Tillory.Bench;

// What needs a window: dotnet run -c Release --project bench -- window
if (args is ["window"])
{
    SpriteRace.Run(Console.Out);
    FirstFrame.Run(Console.Out);
    return;
}
if (args is ["empty-window"])
{
    FirstFrame.ShowEmptyWindow();
    return;
}

if (args is ["fill"])
{
    FillRace.Run(Console.Out);
    return;
}

// A film from a file: dotnet run -c Release --project bench -- film
if (args is ["film"])
{
    FilmRace.Run(Console.Out);
    return;
}

// A level at its busiest, and beside it a full town: dotnet run -c Release --project bench -- level
if (args is ["level"])
{
    LevelRace.Run(Console.Out);
    return;
}

// The town on the screen: dotnet run -c Release --project bench -- town
if (args is ["town"])
{
    MenuRace.Run(Console.Out);
    return;
}

// The map of a road of wins, and what all roads cost who opens the game: dotnet run -c Release --project bench -- road
if (args is ["road"])
{
    RoadRace.Run(Console.Out);
    return;
}
if (args is ["open-menu", var content, var player])
{
    RoadRace.OpenMenu(content, player);
    return;
}

// That level with and without closed tools: dotnet run -c Release --project bench -- tools
if (args is ["tools"])
{
    ToolsRace.Run(Console.Out);
    return;
}

// What analytics cost: dotnet run -c Release --project bench -- events
if (args is ["events"])
{
    EventRace.Run(Console.Out);
    return;
}

// A level while ads are fetched: dotnet run -c Release --project bench -- ads
if (args is ["ads"])
{
    AdNetworkRace.Run(Console.Out);
    return;
}

// All else: dotnet run -c Release --project bench -- --filter '*Log*'
IConfig config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .AddDiagnoser(MemoryDiagnoser.Default)
    .WithArtifactsPath("build/benchmarks");
BenchmarkSwitcher.FromAssembly(typeof(ConfigBench).Assembly).Run(args, config);

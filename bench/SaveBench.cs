using System.Xml;
using BenchmarkDotNet.Attributes;
using QN.Utils.Xml;

namespace Tillory.Bench;

/// <summary>
/// What a frame does to save the game of a player who has finished all farms, beside the bare work of writing its XML. Frames are 16 ms apart, and the disk
/// is waited for beside them.
/// </summary>
public class SaveBench
{
    private XmlDocument _document = new();
    private GameState? _state;

    [Params(BuildType.PRODUCTION, BuildType.INT)]
    public BuildType Build { get; set; }

    [GlobalSetup]
    public void Start()
    {
        ProjectContextResolver.Register<FarmContext>();
        AppPaths.Data = Directory.CreateTempSubdirectory("tillory-bench-").FullName;
        File.Copy("tests/Game.Tests/State/LateGame.xml", Path.Combine(AppPaths.Data, "save.xml"));
        World.Start();
        Configs.SetBuildType(Build);
        _state = FarmContext.OpenSavedGame();
        _document = XmlUtils.LoadXmlDocumentFromSave("save.xml", true, 0).Document!;
    }

    [GlobalCleanup]
    public void End() => Directory.Delete(AppPaths.Data, recursive: true);

    [Benchmark(Baseline = true)]
    public void WriteXml() => _document.Save(Path.Combine(AppPaths.Data, "bare.xml"));

    [Benchmark]
    public bool SaveGame() => _state!.Save() ? true : throw new InvalidOperationException("The game was not saved.");
}

/*
 * Measures two steps of reading a config apart from each other. Start loads the generated text
 * into _document once, so FillRecords pays only for filling objects from it, while ParseXml pays
 * only for building such a document. Both work on the same 2000 dishes, which makes their times
 * comparable.
 */
using System.Xml;
using BenchmarkDotNet.Attributes;
using QN.Core.ConfigSerializer;
using QN.Core.Utils;

namespace Tillory.Bench;

/// <summary>Filling the records of a config, beside the bare work of turning its text into an XML document.</summary>
public class ConfigBench
{
    private const int Count = 2000;

    private readonly string _xml = $"<root>{string.Concat(Enumerable.Range(0, Count).Select(DishXml))}</root>";
    private readonly XmlDocument _document = new();
    /// <summary>
    /// One parser serves all calls, so its reflection cache lives on from one call to the next.
    /// </summary>
    private readonly CustomXmlParser _parser = new(new ReflectionCache(new EngineConsoleLogger()), new EngineConsoleLogger());

    [GlobalSetup]
    public void Start()
    {
        ProjectContextResolver.Register<BenchProject>();
        _document.LoadXml(_xml);
    }

    private static string DishXml(int i) =>
        $"<dish name='dish{i}' price='{i}' size='1.25' time='1m 5s'><part value='a'/><part value='b'/></dish>";

    [Benchmark(Baseline = true)]
    public XmlDocument ParseXml()
    {
        var document = new XmlDocument();
        document.LoadXml(_xml);
        return document;
    }

    /// <summary>
    /// The records are new in each call, as a list filled before would grow further.
    /// </summary>
    [Benchmark]
    public bool FillRecords() => _parser.ParseConfig(new Dishes(), _document);

    [VersionedConfigItem("root")]
    public sealed class Dishes : IParseableConfig
    {
        [ConfigValue("dish")] public List<Dish> Items { get; set; } = [];
    }

    public sealed class Dish : IParseableConfig
    {
        /// <summary>
        /// DishXml writes no attribute of this name.
        /// </summary>
        [ConfigValue("index"), SequenceIndex] public int Index { get; set; }
        [ConfigValue("name")] public string Name { get; set; } = "";
        [ConfigValue("price")] public int Price { get; set; }
        [ConfigValue("size")] public float Size { get; set; }
        [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; set; }
        [ConfigValue("part")] public List<string> Parts { get; set; } = [];
    }
}

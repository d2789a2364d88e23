using BenchmarkDotNet.Attributes;

namespace Tillory.Bench;

/// <summary>What a record costs that nobody wants to read. Has to stay below a microsecond.</summary>
public class LogBench
{
    private readonly HashSet<int> _tags = [];

    [GlobalSetup]
    public void Start() => ProjectContextResolver.Register<BenchProject>();

    [Benchmark(Baseline = true)]
    public bool BareLookup() => _tags.Contains(LogTag.Web);

    [Benchmark]
    public void Trace() => Log.Trace(LogTag.Web, "off");

    [Benchmark]
    public void TraceFormat() => Log.TraceFormat(LogTag.Web, "{0} of {1}", "one", "two");
}

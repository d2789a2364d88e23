/*
 * Runs the same 1000 delegates twice, once from a plain list and once through the bus, so that the
 * difference is the bus's own share.
 */
using BenchmarkDotNet.Attributes;

namespace Tillory.Bench;

/// <summary>What a bus adds to calling 1,000 subscribers. Has to allocate nothing.</summary>
public class EventBusBench
{
    private readonly List<Action<int>> _actions = [];
    private readonly EventBus<int> _bus = new();
    private int _sum;

    [GlobalSetup]
    public void Start()
    {
        ProjectContextResolver.Register<BenchProject>();
        World.Start();
        for (int i = 0; i < 1000; i++)
        {
            // Without this copy all delegates would share i and multiply by its last value, 1000.
            int number = i;
            _actions.Add(value => _sum += value * number);
            _bus.Subscribe(this, _actions[i]);
        }
    }

    [Benchmark(Baseline = true)]
    public void BareLoop()
    {
        foreach (Action<int> action in _actions) action(1);
    }

    [Benchmark]
    public void Fire() => _bus.Fire(1);
}

/*
 * Checks how promises settle, hand results on and report errors that nobody handles. Handlers
 * write to a log, and the tests compare its order, or the state in which the promise returned by a
 * step ends. A table of continuations is run against one promise resolved with 3 and one rejected
 * with Lost, both before and after they settle. The last test steps frames before it reads which
 * errors were reported.
 */
namespace Tillory.Engine.Tests.Frame;

public class PromiseTests : WorldTest
{
    /// <summary>
    /// Rejects the source promise, while Thrown comes from a handler or from another promise, so
    /// the message alone tells where a rejection began.
    /// </summary>
    private static readonly Exception Lost = new("lost");
    private static readonly Exception Thrown = new("thrown");

    private readonly List<string> _log = [];

    [Fact]
    public void Handlers_run_in_order_when_a_promise_settles_and_at_once_afterwards()
    {
        var promise = new Promise<int>();
        promise.Then(value => _log.Add($"{promise.State} {value}"));
        // The promise is already settled when this handler adds another, so the new one runs at
        // once and its entry lands before "last".
        promise.Then(_ => promise.Then(_ => _log.Add("added meanwhile")));
        promise.Then(_ => _log.Add("last"));
        promise.OnError(_ => _log.Add("never"));
        Assert.Empty(_log);
        promise.Resolve(7);
        promise.Then(value => _log.Add($"late {value}"));
        Assert.Equal(["Resolved 7", "added meanwhile", "last", "late 7"], _log);
        // A settled promise refuses to settle again either way, and its first value stays.
        Assert.Throws<InvalidOperationException>(() => promise.Resolve(8));
        Assert.Throws<InvalidOperationException>(() => promise.Reject(Lost));
        Assert.Equal(7, promise.Value);
    }

    /// <summary>Each way to go on from a promise that resolves with 3, is rejected, or whose handler throws.</summary>
    public static TheoryData<string, Func<Promise<int>, PromiseBase>, string, string> Continuations => new()
    {
        { "action", p => p.Then(_ => { }), "Resolved", "Rejected lost" },
        { "value", p => p.Then(v => v * 2), "Resolved 6", "Rejected lost" },
        { "promise", p => p.Then(v => Promise.Resolved(v + 1)), "Resolved 4", "Rejected lost" },
        { "promise of nothing", p => p.Then(_ => Promise.Resolved()), "Resolved", "Rejected lost" },
        { "rejected promise", p => p.Then(_ => Promise.Rejected(Thrown)), "Rejected thrown", "Rejected lost" },
        { "pending promise", p => p.Then(_ => new Promise<string>()), "Pending", "Rejected lost" },
        { "throwing step", p => p.Then(int (_) => throw Thrown).OnError(_ => { }), "Rejected thrown", "Rejected lost" },
        { "error handler", p => p.OnError(_ => { }), "Resolved 3", "Rejected lost" },
        { "awaited", p => Await(p), "Resolved 3", "Rejected lost" },
        { "all", p => Promise.All([p, Promise.Resolved(1)]).Then(all => string.Join(",", all)), "Resolved 3,1", "Rejected lost" },
        { "all, one pending", p => Promise.All([new Promise(), p]), "Pending", "Rejected lost" },
        { "all, one rejected", p => Promise.All([Promise.Rejected(Thrown), p]), "Rejected thrown", "Rejected thrown" },
        { "all of none", _ => Promise.All([]), "Resolved", "Resolved" },
        { "first", p => Promise.First(new Promise<int>(), p), "Resolved 3", "Rejected lost" },
        { "first, settled one", p => Promise.First(Promise.Resolved(5), p), "Resolved 5", "Resolved 5" },
    };

    [Theory]
    [MemberData(nameof(Continuations))]
    public void What_follows_a_promise_ends_as_its_step_says(string name, Func<Promise<int>, PromiseBase> goOn, string resolved, string rejected)
    {
        Assert.NotEmpty(name);
        Promise<int> good = new(), bad = new();
        PromiseBase afterGood = goOn(good), afterBad = goOn(bad);
        good.Resolve(3);
        bad.Reject(Lost);
        Assert.Equal((resolved, rejected), (Describe(afterGood), Describe(afterBad)));
        // Both promises are settled by now, so the same steps must end alike whether they are
        // attached early or late.
        Assert.Equal((resolved, rejected), (Describe(goOn(good)), Describe(goOn(bad))));
    }

    [Fact]
    public void Only_an_exception_that_escaped_a_handler_and_that_nobody_watches_is_reported()
    {
        // None of these three may be reported: here no handler threw, the next error reaches
        // OnError, and the third comes out through Value.
        Promise.Rejected(Lost).Then(() => { });
        Promise.Resolved().Then(void () => throw Thrown).OnError(error => _log.Add(error.Message));
        Assert.Equal(Lost, Assert.Throws<Exception>(() => Await(Promise.Rejected<int>(Lost)).Value));
        Step();
        Assert.Equal(["thrown"], _log);
        // The error runs through two further steps and still counts once. The awaited rejection
        // escapes an async method whose promise is dropped, so it counts as well.
        Promise.Resolved().Then(void () => throw Thrown).Then(() => { }).Then(() => { });
        _ = Await(Promise.Rejected<int>(Lost));
        Step(2);
        Assert.Equal(["thrown", "lost"], TakeErrors());
    }

    /// <summary>
    /// The value is looked up by reflection because the static type is PromiseBase. A resolved
    /// promise without a Value property falls to the last arm and gives plain "Resolved".
    /// </summary>
    private static string Describe(PromiseBase promise) => promise.State switch
    {
        PromiseState.Resolved when promise.GetType().GetProperty("Value") is { } value => $"Resolved {value.GetValue(promise)}",
        PromiseState.Rejected => $"Rejected {promise.Error!.Message}",
        var state => state.ToString(),
    };

    /// <summary>
    /// Makes the await run inside an async method that itself returns a promise, so a rejection is
    /// thrown at the await and settles the returned promise.
    /// </summary>
    private static async Promise<int> Await(Promise<int> promise) => await promise;
}

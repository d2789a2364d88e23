using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>Something that will be done, or will fail. For the game's thread; rules in <see cref="PromiseBase"/>.</summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder))]
public sealed class Promise : PromiseBase
{
    public static Promise Resolved()
    {
        var promise = new Promise();
        promise.Resolve();
        return promise;
    }

    public static Promise<T> Resolved<T>(T value)
    {
        var promise = new Promise<T>();
        promise.Resolve(value);
        return promise;
    }

    public static Promise Rejected(Exception error)
    {
        var promise = new Promise();
        promise.Reject(error);
        return promise;
    }

    public static Promise<T> Rejected<T>(Exception error)
    {
        var promise = new Promise<T>();
        promise.Reject(error);
        return promise;
    }

    /// <summary>Resolves when all have; at once when there are none. The first rejection rejects it, and the others go on.</summary>
    public static Promise All(IEnumerable<PromiseBase> promises)
    {
        PromiseBase[] members = [.. promises];
        var all = new Promise();
        all.Join(members, all.Resolve);
        return all;
    }

    /// <summary>The same with all values, in the order of the promises.</summary>
    public static Promise<T[]> All<T>(IEnumerable<Promise<T>> promises)
    {
        Promise<T>[] members = [.. promises];
        var all = new Promise<T[]>();
        all.Join(members, () => all.Resolve(Array.ConvertAll(members, member => member.Value)));
        return all;
    }

    /// <summary>Settles like the one that settles first.</summary>
    public static Promise First(params IEnumerable<Promise> promises)
    {
        var first = new Promise();
        foreach (Promise promise in promises) first.Follow(promise);
        return first;
    }

    public static Promise<T> First<T>(params IEnumerable<Promise<T>> promises)
    {
        var first = new Promise<T>();
        foreach (Promise<T> promise in promises) first.Follow(promise);
        return first;
    }

    public void Resolve()
    {
        CheckPending();
        Settle(PromiseState.Resolved);
    }

    /// <summary>Settles as the other one does, unless it is settled before.</summary>
    public void Follow(Promise other) => Follow(other, Resolve);

    public Promise Then(Action step) => Chain(new Promise(), next =>
    {
        step();
        next.Resolve();
    });

    public Promise<T> Then<T>(Func<T> step) => Chain(new Promise<T>(), next => next.Resolve(step()));

    /// <summary>Goes on with another promise.</summary>
    public Promise Then(Func<Promise> step) => Chain(new Promise(), next => next.Follow(step()));

    public Promise<T> Then<T>(Func<Promise<T>> step) => Chain(new Promise<T>(), next => next.Follow(step()));

    /// <summary>Tells of a rejection and absorbs nothing: whoever goes on from here gets the same error.</summary>
    public Promise OnError(Action<Exception> handler)
    {
        WhenRejected(handler);
        return this;
    }

    /// <summary>A rejection ends here: the promise returned resolves after the handler has run.</summary>
    public Promise Recover(Action<Exception> handler)
    {
        var next = new Promise();
        WhenSettled(() => next.Attempt(() =>
        {
            if (Error != null) handler(Error);
            next.Resolve();
        }));
        return next;
    }

    public PromiseAwaiter GetAwaiter() => new(this);
}

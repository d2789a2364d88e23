using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>A value that will come, or the reason why it will not. For the game's thread; rules in <see cref="PromiseBase"/>.</summary>
[AsyncMethodBuilder(typeof(PromiseMethodBuilder<>))]
public sealed class Promise<T> : PromiseBase
{
    private T _value = default!;

    /// <summary>Throws while the promise is pending, and the promise's error once it is rejected.</summary>
    public T Value
    {
        get
        {
            ThrowIfRejected();
            return _value;
        }
    }

    public void Resolve(T value)
    {
        CheckPending();
        _value = value;
        Settle(PromiseState.Resolved);
    }

    /// <summary>Settles as the other one does, unless it is settled before.</summary>
    public void Follow(Promise<T> other) => Follow(other, () => Resolve(other._value));

    public Promise Then(Action<T> step) => Chain(new Promise(), next =>
    {
        step(_value);
        next.Resolve();
    });

    public Promise<TNext> Then<TNext>(Func<T, TNext> step) => Chain(new Promise<TNext>(), next => next.Resolve(step(_value)));

    /// <summary>Goes on with another promise.</summary>
    public Promise Then(Func<T, Promise> step) => Chain(new Promise(), next => next.Follow(step(_value)));

    public Promise<TNext> Then<TNext>(Func<T, Promise<TNext>> step) => Chain(new Promise<TNext>(), next => next.Follow(step(_value)));

    /// <summary>Tells of a rejection and absorbs nothing: whoever goes on from here gets the same error.</summary>
    public Promise<T> OnError(Action<Exception> handler)
    {
        WhenRejected(handler);
        return this;
    }

    public PromiseAwaiter<T> GetAwaiter() => new(this);
}

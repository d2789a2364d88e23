using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>Lets a task await a promise; like every other handler it goes on inside the call that settles it.</summary>
public readonly struct PromiseAwaiter(Promise promise) : INotifyCompletion
{
    public bool IsCompleted => !promise.IsPending;
    public void GetResult() => promise.ThrowIfRejected();
    public void OnCompleted(Action continuation) => promise.WhenSettled(continuation);
}

public readonly struct PromiseAwaiter<T>(Promise<T> promise) : INotifyCompletion
{
    public bool IsCompleted => !promise.IsPending;
    public T GetResult() => promise.Value;
    public void OnCompleted(Action continuation) => promise.WhenSettled(continuation);
}

/*
 * Drives methods written as async Promise: _steps runs the method and resumes it after an await,
 * while the outcome goes to the promise in Task. Create makes that promise before Start runs the
 * first step, so the caller can hold it while the method still waits. SetResult or SetException
 * settles it at the end. The generic builder differs in handing over a value.
 */
using System.Runtime.CompilerServices;

namespace Tillory.Engine;

/// <summary>Lets a method be written as <c>async Promise</c>. An exception that leaves it rejects the promise as one that leaves a handler does.</summary>
public struct PromiseMethodBuilder
{
    /// <summary>
    /// Must stay mutable, as it keeps the boxed state machine from one await to the next.
    /// </summary>
    private AsyncTaskMethodBuilder _steps;

    public Promise Task { get; private init; }

    public static PromiseMethodBuilder Create() => new() { Task = new Promise() };

    public void Start<TSteps>(ref TSteps steps) where TSteps : IAsyncStateMachine => _steps.Start(ref steps);

    /// <summary>
    /// Nothing to do: _steps moves the state machine to the heap itself.
    /// </summary>
    public readonly void SetStateMachine(IAsyncStateMachine steps) { }

    public readonly void SetResult() => Task.Resolve();

    /// <summary>
    /// Marks the rejection as a fault, so PromiseBase.ReportFaults tells of it if nobody has
    /// watched the promise by then.
    /// </summary>
    public readonly void SetException(Exception exception) => Task.RejectFaulty(exception);

    public void AwaitOnCompleted<TAwaiter, TSteps>(ref TAwaiter awaiter, ref TSteps steps)
        where TAwaiter : INotifyCompletion where TSteps : IAsyncStateMachine => _steps.AwaitOnCompleted(ref awaiter, ref steps);

    public void AwaitUnsafeOnCompleted<TAwaiter, TSteps>(ref TAwaiter awaiter, ref TSteps steps)
        where TAwaiter : ICriticalNotifyCompletion where TSteps : IAsyncStateMachine => _steps.AwaitUnsafeOnCompleted(ref awaiter, ref steps);
}

/// <inheritdoc cref="PromiseMethodBuilder"/>
public struct PromiseMethodBuilder<T>
{
    /// <summary>
    /// Needs no type argument, as the value goes straight to Task.
    /// </summary>
    private AsyncTaskMethodBuilder _steps;

    public Promise<T> Task { get; private init; }

    public static PromiseMethodBuilder<T> Create() => new() { Task = new Promise<T>() };

    public void Start<TSteps>(ref TSteps steps) where TSteps : IAsyncStateMachine => _steps.Start(ref steps);

    public readonly void SetStateMachine(IAsyncStateMachine steps) { }

    public readonly void SetResult(T value) => Task.Resolve(value);

    public readonly void SetException(Exception exception) => Task.RejectFaulty(exception);

    public void AwaitOnCompleted<TAwaiter, TSteps>(ref TAwaiter awaiter, ref TSteps steps)
        where TAwaiter : INotifyCompletion where TSteps : IAsyncStateMachine => _steps.AwaitOnCompleted(ref awaiter, ref steps);

    public void AwaitUnsafeOnCompleted<TAwaiter, TSteps>(ref TAwaiter awaiter, ref TSteps steps)
        where TAwaiter : ICriticalNotifyCompletion where TSteps : IAsyncStateMachine => _steps.AwaitUnsafeOnCompleted(ref awaiter, ref steps);
}

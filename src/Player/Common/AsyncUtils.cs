namespace Tillory.Utils;

/// <summary>
/// Waits that look once a frame. Cancelling one either ends it with false or, while it waits for a frame, with <see cref="OperationCanceledException"/>.
/// </summary>
public static class AsyncUtils
{
    /// <summary>True as soon as the function says so, which may be at once.</summary>
    public static async ValueTask<bool> WaitFunction(Func<bool> func, CancellationToken cancel = default)
    {
        ArgumentNullException.ThrowIfNull(func);
        while (!cancel.IsCancellationRequested)
        {
            if (func()) return true;
            await Frames.Next(cancel);
        }
        return false;
    }

    /// <summary>True when the promise is resolved, or the error with which it was rejected.</summary>
    public static async ValueTask<Result<bool>> WaitPromise(PromiseBase? promise, CancellationToken cancel = default)
    {
        if (promise == null) return Result<bool>.Of(new ArgumentNullException(nameof(promise)));
        bool isSettled = false;
        promise.WhenSettled(() => isSettled = true);
        if (!await WaitFunction(() => isSettled, cancel)) return Result<bool>.Of(false);
        return promise.Error is { } error ? Result<bool>.Of(error) : Result<bool>.Of(true);
    }
}

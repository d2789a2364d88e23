namespace Tillory.Engine;

/// <summary>
/// What game code awaits: <c>await Frames.Next()</c>. Waits end in the frame's task phase, on the game's thread.
/// A wait that is cancelled throws <see cref="OperationCanceledException"/> with the token that cancelled it.
/// </summary>
public static class Frames
{
    public static ValueTask Next(CancellationToken cancel = default) => FrameWait.Start(0, null, cancel);

    /// <summary>Waits for seconds of scaled time: they stand still while the time scale is 0.</summary>
    public static ValueTask Delay(double seconds, CancellationToken cancel = default) => FrameWait.Start(Time.Now + seconds, null, cancel);

    /// <summary>Asks at once, then once a frame.</summary>
    public static ValueTask Until(Func<bool> condition, CancellationToken cancel = default) =>
        !cancel.IsCancellationRequested && condition() ? ValueTask.CompletedTask : FrameWait.Start(0, condition, cancel);

    /// <summary>Does work on another thread. Whoever awaits it goes on in the frame, as after every other wait.</summary>
    public static async ValueTask<T> InBackground<T>(Func<T> work)
    {
        Task<T> task = Background.Run(work);
        await Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Does work that no frame waits for, and that must not wait itself: it has a thread of its own, however busy all others are.
    /// Its errors are its own business.
    /// </summary>
    public static Task Beside(Action work)
    {
        var task = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        Background.Count(task);
        return task;
    }

    /// <summary>Lets a task run unawaited. Its failure is reported; its cancellation is not one.</summary>
    public static void Forget(this Task task, object? source = null) => task.ContinueWith(static (failed, source) =>
    {
        Exception exception = failed.Exception!.InnerException!;
        if (MainThread.IsCurrent) Report.Exception(exception, source);
        else MainThread.Post(() => Report.Exception(exception, source));
    }, source, CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    public static void Forget(this ValueTask task, object? source = null)
    {
        if (!task.IsCompletedSuccessfully) task.AsTask().Forget(source);
    }
}

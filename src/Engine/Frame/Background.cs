namespace Tillory.Engine;

/// <summary>Short work beside the frames: reading, decoding, packing.</summary>
internal static class Background
{
    private static int _running;

    public static Task<T> Run<T>(Func<T> work)
    {
        Task<T> task = Task.Run(work);
        Count(task);
        return task;
    }

    /// <summary>Counts work that has begun elsewhere.</summary>
    public static void Count(Task task)
    {
        Interlocked.Increment(ref _running);
        task.ContinueWith(static _ => Interlocked.Decrement(ref _running), TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>Does work that comes again and again. It needs no new object each time.</summary>
    public static void Run(BackgroundWork work)
    {
        Interlocked.Increment(ref _running);
        ThreadPool.UnsafeQueueUserWorkItem(work, preferLocal: false);
    }

    /// <summary>For <see cref="BackgroundWork"/>, at its end.</summary>
    internal static void Leave() => Interlocked.Decrement(ref _running);

    /// <summary>Lets all of it end, so that a game without a window is as far in each frame however slow the disk is.</summary>
    /// <returns>False when something goes on for longer than any disk takes.</returns>
    public static bool Settle() => SpinWait.SpinUntil(static () => Volatile.Read(ref _running) == 0, TimeSpan.FromSeconds(10));
}

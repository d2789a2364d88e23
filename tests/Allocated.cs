namespace Tillory;

/// <summary>For tests that let nothing take new memory.</summary>
internal static class Allocated
{
    private const int Tries = 5;

    /// <summary>
    /// How many bytes something takes on this thread. When the runtime collects meanwhile, it also counts some kilobytes that nobody has used: then it is
    /// done again, so it must be something that can be repeated.
    /// </summary>
    public static long By(Action work)
    {
        for (int i = 1; ; i++)
        {
            int collections = GC.CollectionCount(0);
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            if (bytes == 0 || GC.CollectionCount(0) == collections || i == Tries) return bytes;
        }
    }
}

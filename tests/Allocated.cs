namespace Tillory;

/// <summary>For tests that let nothing take new memory.</summary>
internal static class Allocated
{
    private const int Rounds = 5;

    /// <summary>
    /// How many bytes something takes on this thread each time that it is done. The runtime takes some of its own now and then, so the best round counts.
    /// </summary>
    public static long By(Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Rounds && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}

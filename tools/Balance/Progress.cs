using System.Diagnostics;
using System.Globalization;

namespace Tillory.Balance;

/// <summary>Tells how far many players are: soon at first, and then more and more seldom. The results themselves stand alone in the output.</summary>
internal sealed class Progress(int total)
{
    private const double FirstPause = 5, LaterEachTime = 1.3;

    private readonly long _start = Stopwatch.GetTimestamp();
    private int _results, _done;
    private double _next;

    /// <summary>Most players write a line for each level.</summary>
    public void OnResult()
    {
        _results++;
        Tell();
    }

    public void OnDone()
    {
        _done++;
        Tell();
    }

    private void Tell()
    {
        double seconds = Stopwatch.GetElapsedTime(_start).TotalSeconds;
        if (seconds < _next || _done == total) return;
        _next = Math.Max(FirstPause, seconds * LaterEachTime);
        string left = _done == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $", {seconds * (total - _done) / _done:0} s to go");
        Console.Error.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"results after {seconds:0} s: {_results}; {_done} of {total} players are through{left}"));
    }
}

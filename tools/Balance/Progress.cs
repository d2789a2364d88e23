using System.Diagnostics;
using System.Globalization;

namespace Tillory.Balance;

/// <summary>Tells how far many players are: soon at first, and then more and more seldom. The results themselves stand alone in the output.</summary>
internal sealed class Progress(int total)
{
    private const double LaterEachTime = 1.3;

    private readonly long _start = Stopwatch.GetTimestamp();
    private int _done;
    private double _next;

    public void OnDone()
    {
        _done++;
        double seconds = Stopwatch.GetElapsedTime(_start).TotalSeconds;
        if (seconds < _next || _done == total) return;
        _next = seconds * LaterEachTime;
        Console.Error.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{_done} of {total} players are through after {seconds:0} s, {seconds * (total - _done) / _done:0} s to go"));
    }
}

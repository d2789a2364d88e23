namespace Tillory.Utils;

/// <summary>One line that tells how well the game runs: frames a second, the slowest frame of the last second, and the program's memory.</summary>
public static class PerformanceOverlayHelper
{
    /// <summary>What buttons call it.</summary>
    public const string Name = "performance";

    private static int _frames;
    private static float _time, _slowest;
    private static string _text = "";

    static PerformanceOverlayHelper() => World.Cleared += static () => IsOverlayShown = false;

    public static bool IsOverlayShown
    {
        get;
        set
        {
            field = value;
            (_frames, _time, _slowest, _text) = (0, 0, 0, "");
        }
    }

    /// <summary>"Show performance" or "Hide performance".</summary>
    public static string SwitchText => (IsOverlayShown ? "Hide " : "Show ") + Name;

    internal static void Draw()
    {
        _frames++;
        _time += Time.UnscaledDelta;
        _slowest = Math.Max(_slowest, Time.UnscaledDelta);
        if (_time >= 1)
        {
            _text = $"{_frames / _time:0} fps, slowest {_slowest * 1000:0} ms\n{Environment.WorkingSet >> 20} MiB";
            (_frames, _time, _slowest) = (0, 0, 0);
        }
        using var wholeWidth = new ExpandedScope();
        GridLabel(_text, 0, 2);
    }
}

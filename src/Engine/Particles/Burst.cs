namespace Tillory.Engine;

/// <summary>Many particles at once, at a time of the playback. Written as "0.5:30".</summary>
public readonly record struct Burst(float Time, int Count)
{
    public static bool TryParse(string text, out Burst burst)
    {
        burst = default;
        if (text.Split(':') is not [var time, var count] || !KeyText.TryParse(time, out float at) || !int.TryParse(count, out int many)) return false;
        burst = new Burst(at, many);
        return true;
    }
}

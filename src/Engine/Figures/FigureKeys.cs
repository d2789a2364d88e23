namespace Tillory.Engine;

/// <summary>Finds a moment among the keys of a timeline.</summary>
internal static class FigureKeys
{
    /// <summary>The key before the moment, and how far the values have swung from it to the next one. Before the first key they are already there.</summary>
    public static int Find(float[] times, float moment, out float share)
    {
        int key = FindStep(times, moment);
        share = key >= 0 && key + 1 < times.Length ? Ease.InOutSine.At((moment - times[key]) / (times[key + 1] - times[key])) : 0;
        return Math.Max(0, key);
    }

    public static float Value(float[] values, int key, float share) => share > 0 ? float.Lerp(values[key], values[key + 1], share) : values[key];

    /// <summary>The last key that has been reached, or -1.</summary>
    public static int FindStep(float[] times, float moment)
    {
        int key = -1;
        while (key + 1 < times.Length && times[key + 1] <= moment) key++;
        return key;
    }
}

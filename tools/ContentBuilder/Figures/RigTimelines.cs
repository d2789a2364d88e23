using Newtonsoft.Json.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Reads the keys of one animation: lists that begin with a time.</summary>
public sealed class RigTimelines(RigFile file, float duration, bool isOpen)
{
    /// <summary>None when there are no keys.</summary>
    /// <param name="period">Values that differ by this much look the same.</param>
    public (float[] Times, float[] Values)? Read(JToken? token, int valuesPerKey, float period = float.PositiveInfinity)
    {
        if (ReadTimes(token) is not { } times) return null;
        float[][] values = [.. token!.Select(key => file.Numbers(key, valuesPerKey, token!, 1))];
        if (!isOpen && values[0].Zip(values[^1], (first, last) => MathF.Abs(MathF.IEEERemainder(first - last, period))).Any(difference => difference > .001f))
            file.Warn(token!, "the end differs from the beginning; say \"openEnd\": true if that is meant");
        return (times, [.. values.SelectMany(value => value)]);
    }

    /// <summary>Keys with a name instead of numbers.</summary>
    public (float[] Times, JToken[] Names)? ReadNames(JToken? token)
    {
        if (ReadTimes(token) is not { } times) return null;
        foreach (JToken key in token!.Where(key => key.Count() != 2 || key[1]!.Type != JTokenType.String)) file.Add(key, "here belongs [TIME, \"NAME\"]");
        return (times, [.. token!.Select(key => key.ElementAtOrDefault(1) ?? "")]);
    }

    private float[]? ReadTimes(JToken? token)
    {
        JToken[] keys = [.. file.List(token)];
        if (keys.Length == 0) return null;
        float[] times = [.. keys.Select(key => file.Number((key as JArray)?.FirstOrDefault() ?? key, 0))];
        for (int i = 0; i < times.Length; i++)
        {
            if (times[i] < 0 || times[i] > duration + .001f) file.Add(keys[i], $"the time {times[i]} lies outside the animation, which lasts {duration}");
            if (i > 0 && times[i] < times[i - 1]) file.Add(keys[i], $"the time {times[i]} comes after {times[i - 1]}");
        }
        return times;
    }
}

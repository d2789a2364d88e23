namespace Tillory.Common.Meta;

/// <summary>How long the pig stays where, while it grows its bacon. Walks between the places come on top.</summary>
/// <param name="Speed">So much faster everything goes when there is too little time for such a day.</param>
internal readonly record struct PigDay(float Sleep, float Eat, float Drink, float Idle, float Speed)
{
    /// <summary>Long enough to lie down, or to get up.</summary>
    private const float ShortestStay = 1.2f;

    /// <param name="time">Seconds that the day has.</param>
    /// <param name="walks">Seconds that all walks take.</param>
    /// <param name="wish">What the pig would like. It idles through the time that is left over.</param>
    public static PigDay Fit(float time, float walks, PigDay wish)
    {
        float left = time - walks;
        if (left >= wish.Sleep + wish.Eat + wish.Drink + wish.Idle) return wish with { Idle = left - wish.Sleep - wish.Eat - wish.Drink };
        float part = Math.Max(ShortestStay, left / 5);
        return new PigDay(part, part * 2, part, part, (walks + part * 5) / time);
    }
}

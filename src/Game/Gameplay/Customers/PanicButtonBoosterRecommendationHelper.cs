namespace Tillory.Core.Controller;

/// <summary>Says when customers are so close to leaving that the panic button is worth its price.</summary>
public static class PanicButtonBoosterRecommendationHelper
{
    private const float AlmostNoPatience = 0.2f;
    private const float LittlePatience = 0.5f;
    private const float FullPatience = 0.9f;

    /// <summary>Whether the panic button would change anything.</summary>
    public static bool IsAnybodyRestless(ReadOnlySpan<float> patience) => patience.ContainsAnyInRange(0, FullPatience);

    /// <param name="patience">What each customer has left, from 1 to 0. Negative where nobody waits.</param>
    public static bool IsPanicButtonRecommended(ReadOnlySpan<float> patience)
    {
        bool isOneImpatient = false;
        foreach (float left in patience)
        {
            if (left is < 0 or >= LittlePatience) continue;
            if (left <= AlmostNoPatience || isOneImpatient) return true;
            isOneImpatient = true;
        }
        return false;
    }
}

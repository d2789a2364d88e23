/*
 * Adds what a purchase needs to the common event; DesktopAmplitudePlatformWrapper fills it, with
 * revenue as quantity times price.
 */
namespace QN.Analytics.Amplitude;

public sealed record AmplitudeRevenueEvent : AmplitudeEvent
{
    public double price { get; init; }
    public int quantity { get; init; }
    public double revenue { get; init; }
    public string revenueType { get; init; } = "";
    public string productId { get; init; } = "";
    public string? resource { get; init; }
}

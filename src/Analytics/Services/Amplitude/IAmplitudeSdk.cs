/*
 * MobileAmplitudePlatformWrapper calls this; LogRevenue takes no verified flag, so the caller has
 * to hold back unverified purchases itself.
 */
namespace QN.Analytics.Amplitude;

/// <summary>The service's own client on phones.</summary>
public interface IAmplitudeSdk
{
    bool Logging { set; }

    void Init(string apiKey);
    void SetUserProperty(string name, string value);
    void LogEvent(string name, Dictionary<string, object?> properties);
    void LogRevenue(string productId, int quantity, double price, string receipt, string signature);
}

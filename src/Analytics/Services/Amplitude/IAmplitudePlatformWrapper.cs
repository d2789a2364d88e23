/*
 * Lets AmplitudeWrapper treat the phone client and the web interface alike; it sets Logging and
 * calls Init before it passes anything on.
 */
namespace QN.Analytics.Amplitude;

public interface IAmplitudePlatformWrapper
{
    bool Logging { set; }

    void Init(string apiKey);
    void SetUserProperty(string name, string value);

    /// <param name="resource">What was bought with. Empty for money.</param>
    void LogRevenue(string productId, int quantity, float price, string receipt, string signature, bool isVerified, string resource);

    void LogEvent(string name, Dictionary<string, object?> properties);
}

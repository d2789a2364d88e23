/*
 * Forwards calls unchanged to the phone client, except purchases, which take one of two ways. In a
 * phone store build, one without a resource goes to the client's own revenue call. Any other
 * becomes an ordinary event whose name tells whether it was verified.
 */
using System.Globalization;

namespace QN.Analytics.Amplitude;

/// <summary>Hands everything to the service's own client.</summary>
public sealed class MobileAmplitudePlatformWrapper(IAmplitudeSdk sdk, AmplitudeSettings settings) : IAmplitudePlatformWrapper
{
    public bool Logging
    {
        set => sdk.Logging = value;
    }

    public void Init(string apiKey) => sdk.Init(apiKey);

    public void SetUserProperty(string name, string value) => sdk.SetUserProperty(name, value);

    public void LogEvent(string name, Dictionary<string, object?> properties) => sdk.LogEvent(name, properties);

    public void LogRevenue(string productId, int quantity, float price, string receipt, string signature, bool isVerified, string resource)
    {
        if (settings.IsPhoneStore && resource.Length == 0)
        {
            // An unverified purchase ends here and is not sent, not even as an ordinary event.
            if (isVerified) sdk.LogRevenue(productId, quantity, price, receipt, signature);
            return;
        }
        // Price goes out as culture-free text, revenue as a number: 3 at 2.5 give "2.5" and 7.5.
        var properties = new Dictionary<string, object?>
        {
            ["$price"] = price.ToString(CultureInfo.InvariantCulture),
            ["$productId"] = productId,
            ["$quantity"] = quantity,
            ["$revenue"] = price * quantity,
            ["$receipt"] = receipt,
            ["$signature"] = signature,
            ["$revenueType"] = "",
        };
        if (resource.Length > 0) properties["$resource"] = resource;
        sdk.LogEvent(isVerified ? "Revenue (Verified)" : "Revenue (Unverified)", properties);
    }
}

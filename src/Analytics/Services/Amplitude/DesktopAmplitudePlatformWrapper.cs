/*
 * Turns each event into a JSON request and posts it through the game's request manager. Init must
 * come first, since it sets the key and the session id that later events carry. Properties are
 * only kept here and travel whole with each following event; nothing is sent for them alone.
 * Events and purchases both end in SendEvent, and the answer is only logged.
 */
using System.Runtime.InteropServices;

namespace QN.Analytics.Amplitude;

/// <summary>Speaks to the service's web interface. Each event is one request, and one that does not get through is lost.</summary>
public sealed class DesktopAmplitudePlatformWrapper(AmplitudeSettings settings) : IAmplitudePlatformWrapper
{
    private readonly Dictionary<string, string> _userProperties = [];
    private string _apiKey = "";
    private long _sessionId;

    public bool Logging { get; set; }

    public void Init(string apiKey)
    {
        _apiKey = apiKey;
        _sessionId = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
    }

    public void SetUserProperty(string name, string value) => _userProperties[name] = value;

    public void LogEvent(string name, Dictionary<string, object?> properties) =>
        SendEvent(new AmplitudeEvent { event_type = name, event_properties = properties });

    /// <summary>
    /// Three at 1.5 give a revenue of 4.5. Unverified purchases go out too, told apart by the event
    /// name.
    /// </summary>
    public void LogRevenue(string productId, int quantity, float price, string receipt, string signature, bool isVerified, string resource) =>
        SendEvent(new AmplitudeRevenueEvent
        {
            event_type = isVerified ? "Revenue (Verified)" : "Revenue (Unverified)",
            productId = productId,
            quantity = quantity,
            price = price,
            revenue = quantity * price,
            resource = resource.Length == 0 ? null : resource,
        });

    /// <summary>
    /// For purchases T makes the array one of AmplitudeRevenueEvent, so a serializer that goes by
    /// declared types still sees the price.
    /// </summary>
    private void SendEvent<T>(T value) where T : AmplitudeEvent
    {
        EnrichEvent(value);
        string body = settings.JsonSerializer(new AmplitudeEventHolder<T>(_apiKey, [value]));
        settings.RequestManager.Post(settings.Address + "/2/httpapi", OnSendEvent, request => request.SetJsonBody(body));
    }

    private void EnrichEvent(AmplitudeEvent value)
    {
        value.user_id = _userProperties.GetValueOrDefault(settings.UserIdPropertyKey, "");
        // Without a device id, or with an empty one, the user id stands in.
        value.device_id = settings.DeviceId?.Invoke() is { Length: > 0 } device ? device : value.user_id;
        // The live dictionary, not a copy; SendEvent serializes right after this, before a later
        // property can change it.
        value.user_properties = _userProperties;
        value.platform = PlatformDetector.GetPlatform().ToString();
        value.app_version = settings.ClientVerString();
        value.language = settings.LocaleCodeSelector();
        value.os_name = RuntimeInformation.OSDescription;
        value.session_id = _sessionId;
    }

    private void OnSendEvent(WebResponse response) => settings.LogFormatCallback(response.IsSuccess ? TraceType.Log : TraceType.Error,
        "DesktopAmplitudePlatformWrapper.OnSendEvent: IsSuccess? {0}, StatusCode: {1}, DataAsText: '{2}'",
        response.IsSuccess, response.StatusCode, response.DataAsText);
}

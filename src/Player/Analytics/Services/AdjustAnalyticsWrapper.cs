/*
 * Passes events, purchases and ad revenue to the attribution SDK, if there is one. Events and
 * purchases share Send, which checks that the service is enabled and finds the event's token
 * before tracking. Ad revenue needs no token and goes straight to the SDK.
 */
namespace Tillory.Analytics.Adjust;

/// <summary>Tells the attribution service the few things that it wants to know. A build without the service says nothing.</summary>
public sealed class AdjustAnalyticsWrapper(IAdjustSdk? sdk)
{
    /// <summary>
    /// Null until first asked. After that the answer stays, false as well as true, so a later
    /// change in the SDK goes unseen.
    /// </summary>
    private bool? _isEnabled;

    /// <summary>Levels whose first win is told.</summary>
    public static IReadOnlyList<int> LevelWonLevelNumbers { get; } = [5, 10, 30, 60];

    /// <summary>Asked once.</summary>
    public bool IsEnabled => _isEnabled ??= sdk != null && SafeCallWrapper.Call(() => sdk.IsEnabled, nameof(IsEnabled)).ValueOrDefault(false);

    public void LogEvent(string eventName) => Send(eventName, static adjustEvent => adjustEvent);

    public void LogRevenue(double revenue, string productId, string receipt, string purchaseToken, string transactionId) =>
        Send(AdjustEventNames.IapPurchase, adjustEvent => adjustEvent with
        {
            Revenue = revenue,
            ProductId = productId,
            Receipt = receipt,
            PurchaseToken = purchaseToken,
            TransactionId = transactionId,
        });

    public void LogAdRevenue(AdjustAdRevenue revenue)
    {
        if (sdk != null) SafeCallWrapper.Call(() => sdk.TrackAdRevenue(revenue), nameof(sdk.TrackAdRevenue));
    }

    /// <summary>
    /// The complete function receives an event that holds only its token and returns the one to
    /// send; a plain event comes back unchanged, a purchase as a copy with its fields filled in.
    /// </summary>
    private void Send(string eventName, Func<AdjustEvent, AdjustEvent> complete)
    {
        if (sdk == null) return;
        if (!IsEnabled)
        {
            Log.TraceError(FarmLogTag.Analytics, "Adjust is not enabled");
            return;
        }
        string token = sdk.GetEventToken(eventName);
        if (token.Length == 0) Log.TraceErrorFormat(FarmLogTag.Analytics, "Event token for event name '{0}' not found", eventName);
        else SafeCallWrapper.Call(() => sdk.TrackEvent(complete(new AdjustEvent(token))), nameof(sdk.TrackEvent));
    }
}

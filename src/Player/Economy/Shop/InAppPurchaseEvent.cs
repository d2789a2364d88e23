/*
 * Reports a received purchase to analytics, with the price sent as "spent".
 */
namespace Tillory.Analytics;

public sealed class InAppPurchaseEvent(string productId, float price, string source, string reason) : AnalyticsEvent("inapp_purchase_received",
    ("product_id", productId), ("spent", price), ("source", source), ("reason", reason));

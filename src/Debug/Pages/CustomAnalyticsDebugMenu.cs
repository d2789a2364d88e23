/*
 * Draws the analytics page from live values and lets the tester copy the two ids or start
 * detection of the advertising id.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Our own analytics: who the player is to them, and what waits to be sent.</summary>
public sealed class CustomAnalyticsDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private static readonly (int, int) Row = (12, 1);

    public override string Name => "Custom\nAnalytics";

    public override void Draw()
    {
        ScopedLabel($"CustomAnalytics Feature Flag: {GameState.DefsController.GetFeature(FeatureNames.CustomAnalytics)}", 0, 0, Row);
        // Without a client the page ends after the feature flag, as the rows below read from it.
        if (GameAnalytics.Instance.Amplitude.CustomAnalytics is not { } client) return;
        DrawCopy("UserID: ", $"{client.UserId}", 1);
        AdvertisingIdResolver resolver = FarmContext.Instance.AdvertisingIdResolver;
        // An id that is not detected yet is null and is shown as empty text.
        DrawCopy("AdvertisingID: ", resolver.LastDetectedAdvertisingId ?? "", 2);
        if (ScopedButton("Detect AdvertisingID", 0, 3, Row)) resolver.DetectAdvertisingId(null);
        ScopedLabel($"Time To Flush: {client.TimeToFlush}", 0, 4, Row);
        ScopedLabel($"Event Queue Size: {client.QueueSize}", 0, 5, Row);
    }

    private static void DrawCopy(string name, string value, int row)
    {
        // The button shows name and value, but just the value goes to the clipboard.
        if (ScopedButton($"{name}{value}\n[click to copy]", 0, row, Row)) Clipboard.Text = value;
    }
}

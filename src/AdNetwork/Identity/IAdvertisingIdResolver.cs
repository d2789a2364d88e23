namespace Quarnel.VentrixAdNetwork.Internal;

internal interface IAdvertisingIdResolver
{
    /// <param name="callback">Gets the id, or nothing when there is none. Called once, perhaps at once.</param>
    void DetectAdvertisingId(Action<string> callback);
}

/*
 * Runs a read that answers directly and passes its result to the callback, with an empty id if the
 * read throws.
 */
namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Answers at once. A platform that fails has no id.</summary>
internal class GuardedAdvertisingIdResolver(AdCommonSettings common, Func<string> detect) : IAdvertisingIdResolver
{
    protected AdCommonSettings Common => common;

    public void DetectAdvertisingId(Action<string> callback)
    {
        string id = "";
        try
        {
            id = detect();
        }
        catch (Exception exception)
        {
            OnFailed(exception);
        }
        // Stands outside the try, so an exception from the callback reaches the caller and is not
        // taken for a failed read.
        callback(id);
    }

    protected virtual void OnFailed(Exception exception) => common.LogExceptionCallback(exception);
}

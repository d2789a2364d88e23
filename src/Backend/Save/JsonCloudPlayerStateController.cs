/*
 * Hands the saved game through unchanged in both directions, so with a reference type the copy
 * that the base class caches after an upload is the caller's own live object.
 */
namespace QN.Backend;

/// <summary>For a saved game that travels as it is.</summary>
public sealed class JsonCloudPlayerStateController<T>(
    ICloudConnector connector, IStateComparator<T> comparator, string entityType, TimeSpan minInterval, IJsonSerializer serializer,
    RawStateHandler<T>? rawStateHandler = null)
    : CloudPlayerStateController<T, T>(connector, comparator, entityType, minInterval, serializer, rawStateHandler)
{
    protected override T CreateContainer(T state) => state;

    protected override T CreateState(T container) => container;
}

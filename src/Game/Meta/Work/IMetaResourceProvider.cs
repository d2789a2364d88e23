namespace Tillory.Common.Meta;

/// <summary>Sells something to the people of the town.</summary>
public interface IMetaResourceProvider : IMetaProduction
{
    /// <summary>Empty for a workshop where nobody eats.</summary>
    IReadOnlyList<string> ProvidedResourceTypes { get; }

    /// <summary>Null for a workshop where nobody eats.</summary>
    RuntimeMetaProviderQueueLogic? QueueLogic { get; }

    bool IsAcceptingCustomers { get; }

    /// <summary>Sells this, whether any is there or not.</summary>
    bool IsProvidingResource(string resource);

    /// <summary>One can be had now.</summary>
    bool CanProvideAny(string resource);

    /// <summary>Serves somebody who has just come. False when they have to queue.</summary>
    bool TryTakeResource(string resource);

    /// <summary>Serves the first of the queue, after <see cref="CanProvideAny"/>.</summary>
    void TakeResource(string resource);
}

namespace Tillory.Common.Meta;

/// <content>Who takes what. Workshops ask in every step.</content>
public sealed partial class RuntimeMetaGridState
{
    private readonly Dictionary<string, List<IMetaResourceReceiver>> _receivers = [];

    /// <summary>The connected ones that need this, whether they have room for it or not.</summary>
    public List<IMetaResourceReceiver> GetReceivers(string resource) =>
        _receivers.TryGetValue(resource, out List<IMetaResourceReceiver>? known) ? known : _receivers[resource] = FindReceivers(resource);

    /// <summary>Comes when somebody is connected or is not any more, or needs something new.</summary>
    public void ForgetReceivers() => _receivers.Clear();

    private List<IMetaResourceReceiver> FindReceivers(string resource) =>
        [.. CachedResourceReceivers.Where(receiver => receiver.IsAcceptableInput(resource))];
}

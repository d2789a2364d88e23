namespace Tillory.Common.SpriteSetups;

/// <summary>The pictures of what the town's workshops make.</summary>
public sealed class MetaResourcesSetup : Record
{
    public List<MetaResourceInfo> ResourceInfos { get; init; } = [];

    /// <summary>Null, after saying so, for one that nobody has drawn.</summary>
    public Sprite? GetResourceIcon(string resourceType)
    {
        Sprite? found = ResourceInfos.Find(info => info.ResourceType == resourceType)?.ResourceIcon;
        if (found == null)
            Log.TraceErrorFormat(FarmLogTag.Meta, this,
                "MetaResourcesSetup.FindResourceInfo: can't find MetaResourceInfo for resource type '{0}'", resourceType);
        return found;
    }

    public sealed class MetaResourceInfo
    {
        [MetaProductName] public required string ResourceType { get; init; }
        public required Sprite ResourceIcon { get; init; }
    }
}

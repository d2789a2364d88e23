namespace Tillory.Common.SpriteSetups;

/// <summary>The pictures of the building materials.</summary>
public sealed class MetaCollectiblesSpriteSetup : Record
{
    public List<CollectibleSetup> CollectibleSetups { get; init; } = [];

    /// <summary>Null, after saying so, for one that nobody has drawn.</summary>
    public Sprite? GetCollectibleSprite(CollectibleType type)
    {
        Sprite? found = CollectibleSetups.Find(setup => setup.Type == type)?.Icon;
        if (found == null) Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "Can't find CollectibleSetup for type '{0}'", type.ConvertToString());
        return found;
    }

    public override void CheckDescription()
    {
        foreach (CollectibleType type in Enum.GetValues<CollectibleType>().Where(static type => type != CollectibleType.Unknown))
        {
            int count = CollectibleSetups.Count(setup => setup.Type == type);
            if (count == 0) Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "No CollectibleSetup for CollectibleType '{0}'", type.ConvertToString());
            if (count > 1) Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "Multiple CollectibleSetups for CollectibleType '{0}'", type.ConvertToString());
        }
    }

    public sealed class CollectibleSetup
    {
        public CollectibleType Type { get; init; }
        public required Sprite Icon { get; init; }
    }
}

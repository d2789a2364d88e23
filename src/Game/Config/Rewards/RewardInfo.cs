using System.Xml;

namespace Tillory.Common;

/// <summary>What the player gets. Two rewards are equal when all they hold is, in the same order.</summary>
public sealed class RewardInfo : XmlNodeSerializable<RewardInfo>, IEquatable<RewardInfo>
{
    public int Soft { get; set; }
    public int Suns { get; set; }
    public int Lives { get; set; }
    public TimeDelta UnlimitedLives { get; set; }
    public List<RewardBoosterInfo> Boosters { get; set; } = [];
    public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; set; } = [];
    public List<RewardCollectibleInfo> Collectibles { get; set; } = [];
    public List<RewardMetaObjectInfo> MetaObjects { get; set; } = [];

    /// <summary>A part of which there is nothing still counts as one.</summary>
    public bool IsEmpty => Soft == 0 && Suns == 0 && Lives == 0 && UnlimitedLives.IsZero
        && Boosters.Count == 0 && UnlimitedBoosters.Count == 0 && Collectibles.Count == 0 && MetaObjects.Count == 0;

    public RewardInfo Load(XmlNode node)
    {
        Soft = node.GetAttrValue("soft", 0);
        Suns = node.GetAttrValue("suns", 0);
        Lives = node.GetAttrValue("lives", 0);
        UnlimitedLives = node.GetAttrValue("unlimited_lives", TimeDelta.Zero);
        Boosters = node.LoadNodeList("boosters", "booster", static _ => new RewardBoosterInfo());
        UnlimitedBoosters = node.LoadNodeList("unlimited_boosters", "unlimited_booster", static _ => new RewardUnlimitedBoosterInfo());
        Collectibles = node.LoadNodeList("collectibles", "collectible", static _ => new RewardCollectibleInfo());
        MetaObjects = node.LoadNodeList("meta_objects", "meta_object", static _ => new RewardMetaObjectInfo());
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("soft", Soft);
        element.AddAttrValue("suns", Suns);
        element.AddAttrValue("lives", Lives);
        element.AddAttrValue("unlimited_lives", UnlimitedLives);
        element.SaveNodeList("boosters", "booster", Boosters);
        element.SaveNodeList("unlimited_boosters", "unlimited_booster", UnlimitedBoosters);
        element.SaveNodeList("collectibles", "collectible", Collectibles);
        element.SaveNodeList("meta_objects", "meta_object", MetaObjects);
    }

    public RewardInfo Clone() => this * 1;

    public bool Equals(RewardInfo? other) => other is not null
        && (Soft, Suns, Lives, UnlimitedLives) == (other.Soft, other.Suns, other.Lives, other.UnlimitedLives)
        && Boosters.SequenceEqual(other.Boosters) && UnlimitedBoosters.SequenceEqual(other.UnlimitedBoosters)
        && Collectibles.SequenceEqual(other.Collectibles) && MetaObjects.SequenceEqual(other.MetaObjects);

    public override bool Equals(object? obj) => Equals(obj as RewardInfo);

    public override int GetHashCode() =>
        HashCode.Combine(Soft, Suns, Lives, UnlimitedLives, Boosters.Count, UnlimitedBoosters.Count, Collectibles.Count, MetaObjects.Count);

    public override string ToString() => IsEmpty
        ? "(empty)"
        : $"({Soft} soft, {Suns} suns, {Lives} lives, {UnlimitedLives.Pretty} unlim lives, "
            + $"{string.Join(", ", Boosters)}, {string.Join(", ", UnlimitedBoosters)}, "
            + $"(collectibles: {string.Join(",", Collectibles)}), (meta objects: {string.Join(",", MetaObjects)}))";

    public static bool operator ==(RewardInfo? a, RewardInfo? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(RewardInfo? a, RewardInfo? b) => !(a == b);

    public static RewardInfo operator +(RewardInfo a, RewardInfo b) => new()
    {
        Soft = a.Soft + b.Soft,
        Suns = a.Suns + b.Suns,
        Lives = a.Lives + b.Lives,
        UnlimitedLives = a.UnlimitedLives + b.UnlimitedLives,
        Boosters = Merge(a.Boosters, b.Boosters),
        UnlimitedBoosters = Merge(a.UnlimitedBoosters, b.UnlimitedBoosters),
        Collectibles = Merge(a.Collectibles, b.Collectibles),
        MetaObjects = Merge(a.MetaObjects, b.MetaObjects),
    };

    public static RewardInfo operator *(RewardInfo reward, int factor) => factor == 0
        ? new RewardInfo()
        : new RewardInfo
        {
            Soft = reward.Soft * factor,
            Suns = reward.Suns * factor,
            Lives = reward.Lives * factor,
            UnlimitedLives = factor == 1 ? reward.UnlimitedLives : reward.UnlimitedLives * factor,
            Boosters = Scale(reward.Boosters, factor),
            UnlimitedBoosters = Scale(reward.UnlimitedBoosters, factor),
            Collectibles = Scale(reward.Collectibles, factor),
            MetaObjects = Scale(reward.MetaObjects, factor),
        };

    /// <summary>What both have comes first, then the rest of the one, then that of the other.</summary>
    private static List<T> Merge<T>(List<T> a, List<T> b) where T : IRewardPart<T>
    {
        var sum = new List<T>();
        foreach (T part in a.Concat(b).OrderByDescending(part => a.Exists(part.IsSameThing) && b.Exists(part.IsSameThing)))
        {
            int known = sum.FindIndex(part.IsSameThing);
            if (known < 0) sum.Add(part.Times(1));
            else sum[known] = sum[known].Plus(part);
        }
        return sum;
    }

    private static List<T> Scale<T>(List<T> parts, int factor) where T : IRewardPart<T> => parts.ConvertAll(part => part.Times(factor));
}

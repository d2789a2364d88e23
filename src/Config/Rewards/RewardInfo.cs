namespace Tillory.Common;

/// <summary>What the player gets. Two rewards are equal when all they hold is, in the same order.</summary>
public sealed class RewardInfo : XmlNodeSerializable<RewardInfo>, IEquatable<RewardInfo>
{
    [Saved("soft"), Optional] public int Soft { get; set; }
    [Saved("suns"), Optional] public int Suns { get; set; }
    [Saved("lives"), Optional] public int Lives { get; set; }
    [Saved("unlimited_lives"), Optional] public TimeDelta UnlimitedLives { get; set; }
    [Saved("booster", In = "boosters"), Optional] public List<RewardBoosterInfo> Boosters { get; set; } = [];
    [Saved("unlimited_booster", In = "unlimited_boosters"), Optional] public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; set; } = [];
    [Saved("collectible", In = "collectibles"), Optional] public List<RewardCollectibleInfo> Collectibles { get; set; } = [];
    [Saved("meta_object", In = "meta_objects"), Optional] public List<RewardMetaObjectInfo> MetaObjects { get; set; } = [];

    /// <summary>A part of which there is nothing still counts as one.</summary>
    public bool IsEmpty => Soft == 0 && Suns == 0 && Lives == 0 && UnlimitedLives.IsZero
        && Boosters.Count == 0 && UnlimitedBoosters.Count == 0 && Collectibles.Count == 0 && MetaObjects.Count == 0;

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

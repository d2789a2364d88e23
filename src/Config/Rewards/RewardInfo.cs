/*
 * Gathers all that a reward can hold and compares, adds, multiplies and copies it by walking the
 * saved properties through reflection. Sums and products go through Make, which fills a new reward
 * property by property, so the operands stay as they were. Numbers and times are counted directly,
 * while list entries are handled through IRewardPart, which tells what an entry is and how much of
 * it there is.
 */
using System.Collections;
using System.Reflection;

namespace Tillory.Common;

/// <summary>
/// What the player gets. Two rewards are equal when all they hold is, in the same order.
/// A new kind of reward is one more saved property: whatever is done with rewards is done with all of them.
/// </summary>
public sealed class RewardInfo : XmlNodeSerializable<RewardInfo>, IEquatable<RewardInfo>
{
    /// <summary>
    /// Only properties marked Saved take part; one without the mark would be missing from equality,
    /// sums and copies.
    /// </summary>
    private static readonly PropertyInfo[] Parts =
        [.. typeof(RewardInfo).GetProperties().Where(static property => property.IsDefined(typeof(SavedAttribute)))];

    [Saved("soft"), Optional] public int Soft { get; set; }
    [Saved("suns"), Optional] public int Suns { get; set; }
    [Saved("lives"), Optional] public int Lives { get; set; }
    [Saved("unlimited_lives"), Optional] public TimeDelta UnlimitedLives { get; set; }
    [Saved("booster", In = "boosters"), Optional] public List<RewardBoosterInfo> Boosters { get; set; } = [];
    [Saved("unlimited_booster", In = "unlimited_boosters"), Optional] public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; set; } = [];
    [Saved("collectible", In = "collectibles"), Optional] public List<RewardCollectibleInfo> Collectibles { get; set; } = [];
    [Saved("meta_object", In = "meta_objects"), Optional] public List<RewardMetaObjectInfo> MetaObjects { get; set; } = [];

    /// <summary>An entry of which there is nothing still counts as one.</summary>
    public bool IsEmpty => Equals(new RewardInfo());

    /// <summary>
    /// Multiplying by 1 rebuilds the lists and their entries, so changing the copy does not touch
    /// this reward.
    /// </summary>
    public RewardInfo Clone() => this * 1;

    public bool Equals(RewardInfo? other) => other is not null && Array.TrueForAll(Parts, part => AreEqual(part.GetValue(this), part.GetValue(other)));

    public override bool Equals(object? obj) => Equals(obj as RewardInfo);

    /// <summary>
    /// Equal rewards agree in both values, as equality demands. Rewards that differ elsewhere may
    /// share a hash, and the hash changes when these values do.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(Soft, Boosters.Count);

    /// <summary>For logs.</summary>
    public override string ToString() => IsEmpty
        ? "(empty)"
        : $"({Soft} soft, {Suns} suns, {Lives} lives, {UnlimitedLives.Pretty} unlim lives, "
            + $"{string.Join(", ", Boosters)}, {string.Join(", ", UnlimitedBoosters)}, "
            + $"(collectibles: {string.Join(",", Collectibles)}), (meta objects: {string.Join(",", MetaObjects)}))";

    public static bool operator ==(RewardInfo? a, RewardInfo? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(RewardInfo? a, RewardInfo? b) => !(a == b);

    /// <summary>
    /// Entries of the same thing become one: 2 Shield and 1 Zen plus 1 Zen and 3 PanicButton give 2
    /// Zen, 2 Shield, 3 PanicButton.
    /// </summary>
    public static RewardInfo operator +(RewardInfo a, RewardInfo b) => Make(part => Sum(part.GetValue(a)!, part.GetValue(b)!));

    /// <summary>
    /// Zero needs its own case: entries multiplied by 0 would stay in the lists with nothing in
    /// them, and IsEmpty would be false.
    /// </summary>
    public static RewardInfo operator *(RewardInfo reward, int factor) =>
        factor == 0 ? new RewardInfo() : Make(part => Multiply(part.GetValue(reward)!, factor));

    /// <summary>
    /// The count function must return exactly the type of the property it is given, or SetValue
    /// throws.
    /// </summary>
    private static RewardInfo Make(Func<PropertyInfo, object> count)
    {
        var reward = new RewardInfo();
        foreach (PropertyInfo part in Parts) part.SetValue(reward, count(part));
        return reward;
    }

    /// <summary>
    /// Lists compare by reference on their own, so their entries are compared one by one; these are
    /// records and compare by value.
    /// </summary>
    private static bool AreEqual(object? a, object? b) =>
        a is IList things ? things.Cast<object>().SequenceEqual(((IList)b!).Cast<object>()) : Equals(a, b);

    /// <summary>
    /// A saved property must be an int, a TimeDelta or a list of IRewardPart; anything else fails
    /// at the cast. Ints are added as long first, so 2,000,000,000 twice gives int.MaxValue instead
    /// of wrapping round.
    /// </summary>
    private static object Sum(object a, object b) => (a, b) switch
    {
        (int amount, int more) => int.CreateSaturating((long)amount + more),
        (TimeDelta time, TimeDelta more) => time + more,
        _ => Merge((IList)a, [.. ((IList)a).Cast<IRewardPart>()], [.. ((IList)b).Cast<IRewardPart>()]),
    };

    /// <summary>
    /// Entries are scaled one by one and not merged, so order and duplicates survive.
    /// </summary>
    private static object Multiply(object part, int factor) => part switch
    {
        int amount => int.CreateSaturating((long)amount * factor),
        TimeDelta time => TimeDelta.FromMsLong(time.MsLong * factor),
        _ => ListLike((IList)part, ((IList)part).Cast<IRewardPart>().Select(thing => thing.With(thing.Quantity * factor))),
    };

    /// <summary>What both have comes first, then the rest of the one, then that of the other.</summary>
    private static IList Merge(IList like, IRewardPart[] a, IRewardPart[] b) => ListLike(like,
        from thing in a.Concat(b)
        group thing by thing.Thing into same
        orderby Has(a, same.Key) && Has(b, same.Key) descending
        select same.First().With(same.Sum(static thing => thing.Quantity)));

    private static bool Has(IRewardPart[] things, object thing) => Array.Exists(things, other => other.Thing.Equals(thing));

    /// <summary>
    /// Makes the same concrete list type as the model, since the property accepts no other.
    /// </summary>
    private static IList ListLike(IList like, IEnumerable<IRewardPart> things)
    {
        var list = (IList)Activator.CreateInstance(like.GetType())!;
        foreach (IRewardPart thing in things) list.Add(thing);
        return list;
    }
}

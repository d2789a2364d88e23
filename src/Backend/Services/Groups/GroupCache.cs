/*
 * Keeps one mutable record per group id and updates it in place, so that everyone who holds the
 * record sees new values. FillFromSummary writes the short facts; FillFromInfo goes through it
 * first and then adds version, members and data. Both get the record from GetOrCreateItem, which
 * keeps the object the same until Clear is called.
 */
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Group;

/// <summary>One record for each group, filled in place from all that is read of it.</summary>
public sealed class GroupCache<TGroupData, TDataContainer> where TGroupData : GroupData<TDataContainer>, new() where TDataContainer : new()
{
    private readonly Dictionary<string, TGroupData> _cache = [];

    /// <summary>
    /// Leaves HasInfo, Version, the members and Data as they were. After a full read followed by a
    /// summary, MemberCount may therefore be newer than Members.
    /// </summary>
    public TGroupData FillFromSummary(GroupSummary summary)
    {
        TGroupData group = GetOrCreateItem(summary.groupId);
        group.HasSummary = true;
        group.GroupType = summary.groupType;
        group.GroupId = summary.groupId;
        group.IsOpenGroup = summary.isOpenGroup;
        group.RequestingPendingMemberCount = summary.requestingPendingMemberCount;
        group.InvitedPendingMemberCount = summary.invitedPendingMemberCount;
        group.OwnerId = summary.ownerId;
        group.Name = summary.name;
        group.MemberCount = summary.memberCount;
        group.SummaryData = summary.summaryData;
        return group;
    }

    public TGroupData FillFromInfo(GroupInfo<TDataContainer> info)
    {
        // Going through a summary keeps the shared fields in one place and sets HasSummary too, so
        // a record with HasInfo also has that.
        TGroupData group = FillFromSummary(new GroupSummary(info.groupType, info.groupId, info.isOpenGroup, info.requestingPendingMemberCount,
            info.invitedPendingMemberCount, info.ownerId, info.name, info.memberCount, info.summaryData));
        group.HasInfo = true;
        group.Version = info.version;
        group.Members = info.members;
        group.PendingMembers = info.pendingMembers;
        group.Data = info.data;
        return group;
    }

    public bool TryGetData(string groupId, out TGroupData? data) => _cache.TryGetValue(groupId, out data);

    /// <summary>In the order of the ids, without those that are not known.</summary>
    public IReadOnlyList<TGroupData> GetMultipleData(IReadOnlyList<string> groupIds) =>
        [.. groupIds.Select(id => _cache.GetValueOrDefault(id)).OfType<TGroupData>()];

    /// <summary>
    /// Records already handed out live on but are not filled any more; the next fill for the same
    /// id makes a new one.
    /// </summary>
    public void Clear() => _cache.Clear();

    private TGroupData GetOrCreateItem(string groupId) => _cache.TryGetValue(groupId, out TGroupData? known) ? known : _cache[groupId] = new TGroupData();
}

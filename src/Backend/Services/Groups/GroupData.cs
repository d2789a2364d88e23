namespace QN.BrainCloudSupport.Dto;

/// <summary>All that is known of a group. Whoever holds one sees what is learned later.</summary>
public class GroupData<TDataContainer> where TDataContainer : new()
{
    public string? GroupType { get; set; }
    public string? GroupId { get; set; }
    public bool IsOpenGroup { get; set; }
    public int RequestingPendingMemberCount { get; set; }
    public int InvitedPendingMemberCount { get; set; }
    public string? OwnerId { get; set; }
    public string? Name { get; set; }
    public int MemberCount { get; set; }
    public CustomGroupSummary? SummaryData { get; set; } = new();
    public long Version { get; set; }
    public Dictionary<string, Member>? Members { get; set; } = [];
    public Dictionary<string, PendingMember>? PendingMembers { get; set; } = [];
    public TDataContainer Data { get; set; } = new();
    public bool HasSummary { get; set; }

    /// <summary>The group was read in full.</summary>
    public bool HasInfo { get; set; }
}

public sealed class StandardGroupData : GroupData<StandardGroupDataContainer>;

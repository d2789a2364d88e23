/*
 * Carries groups, their members and their events between the services and the backend. Lists and
 * newly created groups arrive as GroupSummary; a single group read in full arrives as GroupInfo,
 * with its members and the game's own data. CustomGroupSummary travels both ways: GroupService
 * writes it as JSON when it creates or updates a group, and it comes back as summaryData. The
 * records for answers give their values defaults, so a field that an answer leaves out reads as
 * null, zero or empty.
 */
namespace QN.BrainCloudSupport.Dto;

// What the backend says of groups. All names are the backend's.

public sealed record CustomGroupSummary(string? countryCode = null, int minLevel = 0, string? language = null, string? iconId = null);

/// <summary>
/// groupId defaults to an empty text and not to null, because GroupService collects these ids in
/// arrays and looks the groups up by them later.
/// </summary>
public sealed record GroupSummary(
    string? groupType = null, string groupId = "", bool isOpenGroup = false, int requestingPendingMemberCount = 0, int invitedPendingMemberCount = 0,
    string? ownerId = null, string? name = null, int memberCount = 0, CustomGroupSummary? summaryData = null);

public sealed record GroupsSummary(GroupSummary[]? groups = null);

/// <summary>
/// TData needs a constructor without arguments because data starts as a new one. A group whose
/// answer has no data still gives its reader an object.
/// </summary>
public sealed record GroupInfo<TData> where TData : new()
{
    public string? groupType { get; set; }
    public string groupId { get; set; } = "";
    public long version { get; set; }
    public bool isOpenGroup { get; set; }
    public int requestingPendingMemberCount { get; set; }
    public int invitedPendingMemberCount { get; set; }
    public Dictionary<string, Member>? members { get; set; }
    public Dictionary<string, PendingMember>? pendingMembers { get; set; }
    public string? ownerId { get; set; }
    public string? name { get; set; }
    public int memberCount { get; set; }
    public CustomGroupSummary? summaryData { get; set; }
    public TData data { get; set; } = new();
}

public sealed record Member(string? role = null);

public sealed record PendingMember(string? role = null, string? pendingReason = null);

public sealed record JoinGroupResult(string? joinResult = null);

public sealed record GetMyGroupsResult(
    List<StandardGroupData>? requested = null, List<StandardGroupData>? invited = null, List<StandardGroupData>? groups = null);

/// <summary>
/// Both levels start out filled. When an answer names neither, event_metadata.events can still be
/// read: league is 0 and events is empty.
/// </summary>
public sealed class StandardGroupDataContainer
{
    public StandardEventMetadata event_metadata { get; set; } = new();
}

public sealed class StandardEventMetadata
{
    public int league { get; set; }
    public Dictionary<string, GroupEventData> events { get; set; } = [];
}

/// <summary>
/// Type and status are enums here, whereas GroupEvent tells its status as text, so the two need
/// converting before they are compared.
/// </summary>
public sealed record GroupEventData(
    string? player_leaderboard = null, int player_leaderboard_version = 0, string? group_leaderboard = null, int group_leaderboard_version = 0,
    GroupEventType event_type = GroupEventType.Competitive, GroupEventStatus status = GroupEventStatus.Prepared, int place = 0, int members_count = 0,
    int score = 0);

public enum GroupEventType
{
    Competitive,
    Cooperative,
}

public enum GroupEventStatus
{
    Prepared,
    Started,
    Finished,
}

public sealed record CreateGroupEventEntryRequest(string group_id, string event_name);

public sealed record CreateGroupEventEntryResponse(GroupEventData? group_event_entry = null);

/// <summary>A group's league and events, as an entity of the backend tells them.</summary>
public sealed record GroupMetadata(string? group_id = null, int league = 0, Dictionary<string, GroupEvent>? events = null);

public sealed record GroupEvent(
    int player_leaderboard_version = 0, string? group_leaderboard = null,
    int group_leaderboard_version = 0, string? status = null, int score = 0, int place = 0);

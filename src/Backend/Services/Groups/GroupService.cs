/*
 * Asks the backend for groups, keeps what comes, and sends changes to them. Summaries and full
 * infos land in _cache, while _playerGroups and _groupListCache hold just the ids that a list
 * brought. The GetCached and TryGetCached methods turn ids back into data without asking the
 * backend, so the matching request must have finished first. Init has to run before a login for
 * CountryCode to be set by it; Reset ends that subscription and leaves the caches as they are.
 */
using System.Text.RegularExpressions;
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Group;

/// <summary>
/// Players' groups. What is read of them is kept, so that it can be shown again at once. What changes them changes nothing here: read them anew.
/// </summary>
/// <typeparam name="TGroupData">What the game keeps of a group.</typeparam>
/// <typeparam name="TDataContainer">What the game stores in a group.</typeparam>
public class GroupService<TGroupData, TDataContainer>(IJsonSerializer serializer)
    where TGroupData : GroupData<TDataContainer>, new() where TDataContainer : new()
{
    /// <summary>
    /// Serves as a default argument of CreateGroup. As a constant it is copied into the calling
    /// code, so callers in other assemblies must be compiled again after a change.
    /// </summary>
    public const string DefaultGroupType = "Clan";

    private const string Service = "BrainCloudGroup";
    /// <summary>
    /// In seconds, as Time.Real counts them: 3600 is one hour.
    /// </summary>
    private const double PlayerGroupsCacheTime = 60 * 60;

    private readonly ApiCallRunner _api = new(serializer);
    private readonly GroupCache<TGroupData, TDataContainer> _cache = new();
    /// <summary>
    /// Holds ids and no data. The groups themselves are looked up in _cache on each read, so
    /// several lists can share one group.
    /// </summary>
    private readonly Dictionary<GroupListKey, string[]> _groupListCache = [];
    /// <summary>
    /// In the order of the backend's answer. Replaced as a whole, never changed in place.
    /// </summary>
    private string[] _playerGroups = [];
    /// <summary>
    /// Starts so low that adding 3600 still leaves it far below any clock, which lets the first
    /// request through.
    /// </summary>
    private double _lastPlayerGroupsRequestTime = double.MinValue;

    /// <summary>Of the last login.</summary>
    public string? CountryCode { get; private set; }

    public void Init() => EventManager.Subscribe<BrainCloudLoginSuccess>(this, OnLoggedIn);

    public void Reset() => EventManager.Unsubscribe<BrainCloudLoginSuccess>(OnLoggedIn);

    /// <summary>Asks at most once an hour, whether or not that went well.</summary>
    /// <param name="invalidateCache">Asks in any case.</param>
    public async Promise RequestPlayerGroups(bool invalidateCache)
    {
        // With a last request at 100, a call at 3000 returns at once because 3700 is not yet past,
        // and a call at 3701 asks again.
        if (!invalidateCache && _lastPlayerGroupsRequestTime + PlayerGroupsCacheTime >= Time.Real) return;
        // Set before the wait, so that a second call made meanwhile does not ask too. A failed
        // request therefore also uses up its hour.
        _lastPlayerGroupsRequestTime = Time.Real;
        GroupSummary[] groups = (await _api.Get<GroupsSummary>(Service, "ListGroupsWithMember",
            new { profileId = BrainCloudWrapperHolder.Instance.StoredProfileId }))!.groups!;
        // Reached only after an answer, so a failed request leaves the earlier list in place.
        _playerGroups = Remember(groups);
    }

    public IReadOnlyList<TGroupData> GetCachedPlayerGroups() => _cache.GetMultipleData(_playerGroups);

    /// <summary>
    /// Forgets the ids but not the time of the request. To fill the list again within the hour,
    /// RequestPlayerGroups needs invalidateCache.
    /// </summary>
    public void ResetCachedPlayerGroups() => _playerGroups = [];

    /// <param name="name">Any part of it, in letters of any size.</param>
    public async Promise RequestAvailableGroups(
        string name, string countryCode, int pageNumber, int pageSize, IReadOnlyDictionary<string, object?>? additionalSearchCriteria = null,
        IReadOnlyDictionary<string, object?>? sortCriteria = null)
    {
        var search = new Dictionary<string, object?>();
        // Escaping makes the player's text match literally: A.B is sent as A\.B and does not find
        // AxB. An empty name adds no condition at all.
        if (!string.IsNullOrEmpty(name)) search["name"] = new Dictionary<string, object?> { ["$regex"] = Regex.Escape(name), ["$options"] = "i" };
        if (!string.IsNullOrEmpty(countryCode)) search["summaryData.countryCode"] = countryCode;
        // Add throws on a key that is already there. Additional criteria must not contain "name"
        // or "summaryData.countryCode" when the argument of that meaning is filled.
        foreach ((string key, object? value) in additionalSearchCriteria ?? new Dictionary<string, object?>()) search.Add(key, value);
        GroupSummary[] groups = (await _api.Get<PageData<GroupSummary>>(Service, "ListGroupsPage",
            new { jsonContext = serializer.ToJson(RequestContext.Create(pageSize, pageNumber, search, sortCriteria), false) }))!.results!.items!;
        // The key takes the same six arguments, in the same order, as the one in
        // TryGetCachedAvailableGroups. A change to one must be made to the other, or nothing is
        // found again.
        _groupListCache[new GroupListKey(name, countryCode, pageNumber, pageSize, additionalSearchCriteria, sortCriteria)] = Remember(groups);
    }

    /// <summary>What the same request has brought. False when it was not made.</summary>
    public bool TryGetCachedAvailableGroups(
        string name, string countryCode, int pageNumber, int pageSize, IReadOnlyDictionary<string, object?>? additionalSearchCriteria,
        IReadOnlyDictionary<string, object?>? sortCriteria, out IReadOnlyList<TGroupData> groups)
    {
        var key = new GroupListKey(name, countryCode, pageNumber, pageSize, additionalSearchCriteria, sortCriteria);
        // A request that found no groups is known and gives true with an empty list; one that was
        // never made gives false, also with an empty list.
        bool isKnown = _groupListCache.TryGetValue(key, out string[]? ids);
        groups = _cache.GetMultipleData(ids ?? []);
        return isKnown;
    }

    public void ResetCachedAvailableGroups() => _groupListCache.Clear();

    /// <summary>
    /// Puts the full info into the cache and answers what the cache makes of it, so
    /// TryGetCachedGroup can be used for the same id afterwards.
    /// </summary>
    public async Promise<TGroupData> RequestFullGroupInfo(string groupId) =>
        _cache.FillFromInfo((await _api.Get<GroupInfo<TDataContainer>>(Service, "ReadGroup", new { groupId }))!);

    public bool TryGetCachedGroup(string groupId, out TGroupData? group) => _cache.TryGetData(groupId, out group);

    /// <summary>
    /// Empties the group data only. The lists of ids and the time of the last request stay, and
    /// have reset methods or arguments of their own.
    /// </summary>
    public void ClearCache() => _cache.Clear();

    /// <summary>
    /// Goes past the cache, and answers StandardGroupData whatever the type parameters of this
    /// class are.
    /// </summary>
    public Promise<GetMyGroupsResult?> GetMyGroups() => _api.Get<GetMyGroupsResult>(Service, "GetMyGroups", new { });

    public Promise<JoinGroupResult?> JoinGroup(string groupId) => _api.Get<JoinGroupResult>(Service, "JoinGroup", new { groupId });

    /// <summary>
    /// The new group enters _cache but not the player's list of ids. GetCachedPlayerGroups follows
    /// only after another RequestPlayerGroups.
    /// </summary>
    public async Promise CreateGroup(
        string name, int minLevel = 0, string type = DefaultGroupType, bool isOpen = true, string? language = null, string? iconId = null)
    {
        // The summary is sent as JSON text inside the arguments. CountryCode is null in it until a
        // login has been heard.
        string jsonSummaryData = serializer.ToJson(new CustomGroupSummary(CountryCode, minLevel, language, iconId), false);
        _cache.FillFromSummary((await _api.Get<GroupSummary>(Service, "CreateGroup", new { name, groupType = type, isOpenGroup = isOpen, jsonSummaryData }))!);
    }

    public Promise UpdateGroupName(string groupId, string groupName) => _api.Do(Service, "UpdateGroupName", new { groupId, name = groupName });

    /// <summary>
    /// The summary is sent complete, with defaults for whatever the caller leaves out, so start
    /// from the present values when changing one of them.
    /// </summary>
    public Promise UpdateGroupSummary(string groupId, int version, CustomGroupSummary summary) =>
        _api.Do(Service, "UpdateGroupSummaryData", new { groupId, version, jsonSummaryData = serializer.ToJson(summary, false) });

    public Promise SetGroupOpen(string groupId, bool isOpen) => _api.Do(Service, "SetGroupOpen", new { groupId, isOpenGroup = isOpen });

    public Promise ChangeMemberRole(string groupId, string playerId, GroupRole role) =>
        _api.Do(Service, "UpdateGroupMember", new { groupId, profileId = playerId, role, jsonAttributes = "" });

    public Promise RemoveGroupMember(string groupId, string profileId) => _api.Do(Service, "RemoveGroupMember", new { groupId, profileId });

    public Promise LeaveGroup(string groupId) => _api.Do(Service, "LeaveGroup", new { groupId });

    /// <summary>
    /// GroupInfo carries a version and GroupSummary does not, so a group known only from a list has
    /// to be read in full first.
    /// </summary>
    public Promise DeleteGroup(string groupId, long version) => _api.Do(Service, "DeleteGroup", new { groupId, version });

    public Promise CancelGroupInvitation(string groupId, string profileId) => _api.Do(Service, "CancelGroupInvitation", new { groupId, profileId });

    /// <summary>
    /// Accepting and rejecting are two operations of the backend. Only accepting names a role, and
    /// it is always MEMBER.
    /// </summary>
    public Promise RespondToGroupJoinRequest(string groupId, string profileId, bool accept) => accept
        ? _api.Do(Service, "ApproveGroupJoinRequest", new { groupId, profileId, role = GroupRole.MEMBER })
        : _api.Do(Service, "RejectGroupJoinRequest", new { groupId, profileId });

    public Promise<CreateGroupEventEntryResponse?> CreateEventEntry(string groupId, string eventName) =>
        new ScriptRunner(serializer, _api).RunDataScript<CreateGroupEventEntryResponse>(
            "clanevent/CreateGroupEventEntry", new CreateGroupEventEntryRequest(groupId, eventName));

    private void OnLoggedIn(BrainCloudLoginSuccess login) => CountryCode = login.UserInfo.countryCode;

    /// <summary>
    /// Fills the cache before the ids are handed out, so that a list never names a group that has
    /// not been stored. The order of the answer is kept.
    /// </summary>
    private string[] Remember(GroupSummary[] groups)
    {
        foreach (GroupSummary group in groups) _cache.FillFromSummary(group);
        return [.. groups.Select(static group => group.groupId)];
    }
}

/// <summary>For games that store nothing of their own in groups.</summary>
public sealed class GroupService(IJsonSerializer serializer) : GroupService<StandardGroupData, StandardGroupDataContainer>(serializer);

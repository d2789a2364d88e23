/*
 * Finds a group's metadata by searching the backend's custom entities for the group's id and
 * taking the first row.
 */
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Group;

/// <summary>Reads what the backend itself has noted of a group.</summary>
public sealed class CustomGroupService(IJsonSerializer serializer)
{
    private readonly ApiCallRunner _api = new(serializer);

    /// <summary>Null when there is nothing noted.</summary>
    public async Promise<GroupMetadata?> ReadGroupMetadata(string groupId, string entityType = "clan_metadata")
    {
        RequestContext context = RequestContext.Create(rowsPerPage: 1, searchCriteria: new Dictionary<string, object?> { ["data.group_id"] = groupId });
        // The search context travels as JSON text inside the arguments. One row per page is
        // enough, since only the first is used; an absent page, list or row gives null.
        PageData<CustomEntity<GroupMetadata>>? page = await _api.Get<PageData<CustomEntity<GroupMetadata>>>("BrainCloudCustomEntity", "GetEntityPage",
            new { entityType, jsonContext = serializer.ToJson(context, false) });
        return page?.results?.items?.FirstOrDefault()?.data;
    }
}

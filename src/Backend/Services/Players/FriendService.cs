/*
 * Lists, adds and removes the player's friends, each with one call to the backend. No list is
 * kept, so after adding or removing, ListFriends must be asked again.
 */
using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Friend;

/// <summary>Where a friend was made. The backend's names and numbers.</summary>
public enum FriendPlatform
{
    /// <summary>
    /// The first value, and therefore also what an unset FriendPlatform means.
    /// </summary>
    All,
    brainCloud,
    Facebook,
}

public sealed class FriendService(IJsonSerializer serializer)
{
    private const string Service = "BrainCloudFriend";

    private readonly ApiCallRunner _api = new(serializer);

    public Promise<PlayerFriends?> ListFriends(FriendPlatform platform, bool includeSummaryData) =>
        _api.Get<PlayerFriends>(Service, "ListFriends", new { friendPlatform = platform, includeSummaryData });

    /// <summary>
    /// The whole list goes out in a single request, not one for each id.
    /// </summary>
    public Promise AddFriends(IReadOnlyList<string> profileIds) => _api.Do(Service, "AddFriends", new { profileIds });

    public Promise RemoveFriends(IReadOnlyList<string> profileIds) => _api.Do(Service, "RemoveFriends", new { profileIds });
}

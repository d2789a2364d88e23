namespace QN.BrainCloudSupport.Dto;

// What the backend says of players and their friends. All names are the backend's.

public sealed record GetPlayerBrainCloudEntityRequest(string profile_id);

public sealed record GetPlayerBrainCloudEntityResponse(
    string? emailAddress = null, string? playerName = null, string? profileId = null, string? countryCode = null, int timeZoneOffset = 0)
{
    public override string ToString() => profileId ?? "";
}

public sealed record PlayerFriends(PlayerFriend[]? friends = null);

public sealed record PlayerFriend(string? playerId = null, string? name = null);

/// <summary>Says nothing.</summary>
public sealed record EmptyDto;

namespace QN.Backend;

/// <summary>What the backend says of the player at a login.</summary>
/// <param name="server_time">Milliseconds since 1970.</param>
public sealed record UserInfo(
    string id = "", string sessionId = "", string profileId = "", long server_time = 0, string countryCode = "", string playerName = "")
{
    public override string ToString() =>
        $"id: '{id}', sessionId: '{sessionId}', profileId: '{profileId}', server_time: {server_time}, countryCode: '{countryCode}', playerName: '{playerName}'";
}

/*
 * Sends changes of name, picture and attributes to the backend. They meet in Do, which rejects the
 * promise when nobody is logged in or the connection is not authenticated.
 */
namespace QN.BrainCloudSupport.User;

/// <summary>Changes what others see of the player. Does so only while somebody is logged in.</summary>
public sealed class PlayerInfoService(IJsonSerializer serializer)
{
    private const string Service = "BrainCloudPlayerState";

    private readonly ApiCallRunner _api = new(serializer);
    /// <summary>
    /// Null until UpdateUserInfo is called, and null again when that is given null.
    /// </summary>
    private UserInfo? _userInfo;

    public bool IsReady => _userInfo != null && BrainCloudWrapperHolder.Instance.IsAuthenticated;

    /// <summary>To be called after every login.</summary>
    public void UpdateUserInfo(UserInfo? userInfo) => _userInfo = userInfo;

    /// <summary>
    /// A name equal to the one in _userInfo resolves without a request. When not ready, even an
    /// equal name goes on to Do and is rejected there.
    /// </summary>
    public Promise TryChangePlayerName(string localPlayerName) =>
        IsReady && _userInfo!.playerName == localPlayerName ? Promise.Resolved() : Do("UpdateName", () => new { playerName = localPlayerName });

    public Promise TryChangeAvatar(string avatarId) => Do("UpdateUserPictureUrl", () => new { playerPictureUrl = avatarId });

    public Promise TryUpdatePlayerAttributes(Dictionary<string, string> attributes) =>
        Do("UpdateAttributes", () => new { jsonAttributes = serializer.ToJson(attributes, true), wipeExisting = false });

    public Promise TryUpdateSummaryFriendData(Dictionary<string, object?> attributes) =>
        Do("UpdateSummaryFriendData", () => new { jsonSummaryData = serializer.ToJson(attributes, true) });

    /// <summary>
    /// Takes a function so that the arguments, and any JSON in them, are made only when they will
    /// be sent.
    /// </summary>
    private Promise Do(string operation, Func<object> arguments)
    {
        // Asked before IsReady, which is false in both cases, to tell a missing login from a lost
        // connection.
        if (_userInfo == null) return Promise.Rejected(new NotLoggedInException());
        return IsReady ? _api.Do(Service, operation, arguments()) : Promise.Rejected(new NotConnectedException());
    }
}

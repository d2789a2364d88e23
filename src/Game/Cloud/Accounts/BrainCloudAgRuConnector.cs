namespace Tillory.Core.Controller;

/// <summary>Logs in with what the portal says of the player at that moment.</summary>
public sealed class BrainCloudAgRuConnector(EngineContext context, IJsonSerializer serializer, IAgRuManager portal)
    : BrainCloudConnectorWithCredentials(context, serializer)
{
    public override ConnectorType ConnectorType => ConnectorType.Universal;

    protected override string AuthUserId => portal.CurPlayerInfo?.PlayerId ?? "";

    protected override string AuthToken => portal.CurPlayerInfo?.AuthKey ?? "";

    protected override void Authenticate(Promise<DataResponse<UserInfo>> attempt, bool switchAuth)
    {
        if (FindMissing("Authenticate") is { } missing) attempt.Reject(missing);
        else Authenticate(attempt, "AuthenticateUniversal", switchAuth ? "SmartSwitchAuthenticateUniversal" : "AuthenticateUniversal",
            new { userId = AuthUserId, token = AuthToken, forceCreate = true });
    }

    protected override void AttachIdentity()
    {
        if (FindMissing("AttachIdentity") is { } missing) OnAttachFail(missing);
        else Wrapper.Call("BrainCloudIdentity", "AttachUniversalIdentity", new { userId = AuthUserId, token = AuthToken }, OnAttachSuccess, OnAttachFail);
    }

    private InvalidOperationException? FindMissing(string method)
    {
        string? what = string.IsNullOrWhiteSpace(AuthUserId) ? "player id" : string.IsNullOrWhiteSpace(AuthToken) ? "auth key" : null;
        if (what == null) return null;
        string message = $"BrainCloudAgRuConnector.{method}: no AgRu {what} provided";
        Log.TraceError(LogTag.BrainCloud, message);
        return new InvalidOperationException(message);
    }
}

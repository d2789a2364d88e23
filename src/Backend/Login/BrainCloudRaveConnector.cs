namespace QN.Backend;

/// <summary>Logs in through a service of our own beside the backend, which vouches for the player.</summary>
public sealed class BrainCloudRaveConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudConnectorWithCredentials(context, serializer)
{
    private const string ExternalAuthName = "RaveAuth";

    public override ConnectorType ConnectorType => ConnectorType.Rave;

    public override bool IsReadyToLogin => AuthUserId.Length > 0 && AuthToken.Length > 0;

    protected override void Authenticate(Promise<DataResponse<UserInfo>> attempt, bool switchAuth)
    {
        if (string.IsNullOrWhiteSpace(AuthUserId))
            attempt.Reject(new InvalidOperationException("BrainCloudRaveConnector.Authenticate: no raveId user id provided"));
        else if (string.IsNullOrWhiteSpace(AuthToken))
            attempt.Reject(new InvalidOperationException("BrainCloudRaveConnector.Authenticate: no Rave auth token provided"));
        else
            Authenticate(attempt, "AuthenticateExternal", switchAuth ? "SmartSwitchAuthenticateExternal" : "AuthenticateExternal",
                new { userId = AuthUserId, token = AuthToken, externalAuthName = ExternalAuthName, forceCreate = true });
    }

    protected override void AttachIdentity() => OnAttachSuccess();
}

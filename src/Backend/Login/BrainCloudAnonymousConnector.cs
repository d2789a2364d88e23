namespace QN.Backend;

/// <summary>Logs in whoever has this folder's key, and asks the player nothing.</summary>
public sealed class BrainCloudAnonymousConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudConnector(context, serializer)
{
    private const string AuthenticationType = "Anonymous";

    public override ConnectorType ConnectorType => ConnectorType.Anonymous;

    public override bool IsLoggedIn => base.IsLoggedIn && HasStoredAnonymousId;

    protected override void Authenticate(Promise<DataResponse<UserInfo>> attempt, bool switchAuth) =>
        Authenticate(attempt, "AuthenticateAnonymous", "AuthenticateAnonymous", new { });

    protected override void AttachIdentity() => OnAttachSuccess();

    protected override void ResetStoredId()
    {
        base.ResetStoredId();
        if (Wrapper.StoredAuthenticationType == AuthenticationType) Wrapper.StoredAnonymousId = "";
    }
}

namespace QN.Backend;

/// <summary>Its token is an access token.</summary>
public sealed class BrainCloudFacebookConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudSocialConnector(context, serializer, "Facebook")
{
    public override ConnectorType ConnectorType => ConnectorType.Facebook;
}

namespace QN.Backend;

/// <summary>Its token is a server auth code.</summary>
public sealed class BrainCloudGoogleConnector(EngineContext context, IJsonSerializer serializer) : BrainCloudSocialConnector(context, serializer, "Google")
{
    public override ConnectorType ConnectorType => ConnectorType.Google;
}
